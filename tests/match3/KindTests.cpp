// What holds for every kind of item that a level file can name.
#include "engine/Files.h"
#include "engine/Particles.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "match3/DrawnBoardTest.h"
#include "match3/Finger.h"
#include "match3/board/DesignAssets.h"
#include "match3/board/FieldSettings.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/M3ResBridge.h"
#include "match3/board/MultiCellItem.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/rules/FieldCollectInfo.h"
#include <climits>

using namespace Games;

// Lays one item of a kind on a board from a JSON record and lets tests walk over the kinds of the
// factory, so a kind added there is tested with no change here. Kinds that cannot follow a rule
// are named in the test concerned. PlayOne stands the item at column 0, row 2, PlayInTheMiddle at
// (4, 4). Tests clear errors after laying a board when messages about its record are not their
// matter.
class KindTest : public DrawnBoardTest {
protected:
    static std::vector<ItemType> GetAll() {
        // Starts at 1 and leaves out the kinds that the factory cannot make, since a board cannot
        // hold them.
        std::vector<ItemType> types;
        for (int i = 1; i < ItemTypesCount; i++)
            if (ItemsFactory::Has(ItemType(i))) types.push_back(ItemType(i));
        return types;
    }
    /// Goals ask for most kinds themselves, for some only through their bed, their lifts or what they bring.
    static bool IsCounted(ItemType type) {
        using enum ItemType;
        // Left out even when they have a goal icon; kinds without an icon are left out by the
        // other condition.
        static const std::set<ItemType> others{Candy, Mail, MailBox, Well, BeetGenerator, Butterfly, LiftSwitch, Bg};
        return !ItemsViewsSettings::Get(type).TaskIcon.empty() && !others.contains(type);
    }
    static std::string GoalFor(ItemType type) {
        // A chip's goal needs a colour: 2, the one that PlayOne gives its item. For other kinds
        // the goal goes with 0.
        return Engine::Format(
            R"({"Item": "{0}", "Color": {1}, "Count": 1})", type, type == ItemType::SimpleChip ? 2 : 0);
    }
    /// One of that kind in the middle of a full board.
    Item* PlayInTheMiddle(ItemType type, int power, int color = 1, int direction = 1, const std::string& goals = "") {
        // On these 12 by 8 chips, (4, 4) leaves at least three cells to each side, to give kinds
        // of several cells room in each direction.
        PlayWith(
            Engine::Format(
                R"({"I": 4, "J": 4, "Type": "{0}", "Power": {1}, "Color": {2}, "Int1": {3}, "Int2": 1, "Ints1": [1]})",
                type, power, color, direction),
            goals,
            {"123451234512", "345123451234", "123451234512", "345123451234", "123451234512", "345123451234",
                "123451234512", "345123455255"});  // without a match, but with a move
        errors.clear();
        return At(4, 4)->Items.Get(type);
    }
    /// Goals without which a bird house or a bed has nothing to give.
    static constexpr const char* BirdsAndBeets =
        R"(, {"Item": "Mail", "Count": 9}, {"Item": "SimpleChip", "Color": 5, "Count": 99})";
    static bool IsDragon(ItemType type) { return type == ItemType::StoneDragon || type == ItemType::MetalDragon; }
    /// All kinds, those that lie in several directions once for each.
    static std::vector<std::pair<ItemType, int>> GetAllWays() {
        // Int1 of the record is the direction. A dragon or a caterpillar gives four entries, 1
        // first, and any other kind a single one with 1.
        std::vector<std::pair<ItemType, int>> ways;
        for (ItemType type : GetAll())
            for (int direction : {1, 0, 2, 3})
                if (direction == 1 || IsDragon(type) || type == ItemType::Caterpillar)
                    ways.emplace_back(type, direction);
        return ways;
    }
    /// The cells that it takes: a large one has a piece in each.
    std::vector<const Cell*> CellsOf(const Item& item) const {
        // Expects the head of a large item, as the body pieces are found through GetHead. For an
        // item of one cell only the first condition holds, and its own cell is the whole list.
        std::vector<const Cell*> cells;
        for (Item* piece : field->Items->Find(item.Type)) {
            auto* part = dynamic_cast<MultiCellItem*>(piece);
            if (piece == &item || (part && part->GetHead() == &item)) cells.push_back(piece->Cell);
        }
        return cells;
    }
    /// One of that kind, and further items, on a board that offers a move.
    void PlayOne(ItemType type, int power, const std::string& goals = "", const std::string& more = "",
        const Rows& rows = {"123451234512", "345123451234", "123451234512", "345123455255"}) {
        const int first = type == ItemType::Carpets ? 2 : int(!IsDragon(type));  // a pool's width, or a direction
        PlayWith(
            Engine::Format(R"({"J": 2, "Type": "{0}", "Power": {1}, "Color": 2, "Int1": {2}, "Int2": 1, "Ints1": [1]})",
                type, power, first) +
                more,
            goals, rows);
    }
    /// One blast over all cells at once, as often as wanted.
    void BlastAll(int times) {
        for (int i = 0; i < times; i++) {
            // Made once a round and shared by all cells, so that a round is one blast; the 20
            // frames give it time to act before the next.
            const Hitting blast = Hitting::Create(HittingType::ByBonus);
            for (Cell* cell : field->Cells->List) cell->HitByBonus(blast);
            Frames(20);
        }
    }
    Item* Find(ItemType type) const {
        // Gives the first piece found, or null once the last is gone. Ask again after each hit
        // rather than keep the pointer, since the item may have died.
        const auto found = field->Items->Find(type);
        return found.empty() ? nullptr : *found.begin();
    }
    // Not JSON as it stands: the @ marks where WithQueue puts the queue of the emitter.
    static constexpr const char* column =
        R"("Steps": 99, "Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3], "Shooters": {"Stone": {"CountToCreate": 1, "StepsDelay": 50}}}], "Items": [{"Type": "Emitter"@}]})";
    static std::string WithQueue(const std::string& queue) {
        std::string text = column;
        return text.replace(text.find('@'), 1, R"(, "Queue": [)" + queue + "]");
    }
};

TEST_F(KindTest, HasItsSettings) {
    // Nothing is played here, so these are errors from the fixture's own start, before the body of
    // the test.
    EXPECT_EQ(errors.size(), 0u) << errors[0]
                                 << "\nassets/settings/board/items.json says what a kind may do, and item_views.json "
                                    "how its goal looks ({} for a kind that is none).";
}

/// A name that nothing reads is a slip: what it says would be ignored.
static void ExpectRead(const Engine::Json& settings, const Engine::Json& known, const std::string& place) {
    for (const auto& [name, value] : settings.Entries()) {
        EXPECT_TRUE(known.Has(name)) << "assets/settings/board: " << place << " knows no " << name;
        // Goes down only where both sides are objects, and the place grows with it, so a slip deep
        // in a file is told with the path that leads to it.
        if (value.IsObject() && known[name].IsObject()) ExpectRead(value, known[name], place + '.' + name);
    }
}

TEST_F(KindTest, ReadsAllThatItsSettingsSay) {
    const IM3ResBridge& names = IM3ResBridge::Current();
    // The known names come from writing out default settings, so a new field of the struct is
    // known here without a list to keep.
    const Engine::Json settings = Engine::Fields::Write(ItemSettings()),
                       view = Engine::Fields::Write(ItemViewSettings());
    for (ItemType type : GetAll()) {
        const std::string of = names.GetItemSettingsResName(type), ofView = names.GetItemViewSettingsResName(type);
        ExpectRead(DesignAssets::Find(of), settings, of);
        ExpectRead(DesignAssets::Find(ofView), view, ofView);
    }
    ExpectRead(DesignAssets::Find(names.FieldSettingsFile), Engine::Fields::Write(FieldSettings()), "field.json");
}

TEST_F(KindTest, HasWhatItShows) {
    // Has is asked of loaded sprites, so the atlas must be in before the loop.
    Engine::Sprites::LoadAtlas("atlases/interface.json");  // the goals' icons
    for (ItemType type : GetAll()) {
        SCOPED_TRACE(Engine::EnumName(type));
        const ItemKindData& kind = ItemsFactory::GetKind(type);
        // Templates named directly and those behind the view types go into one list, for both must
        // be there as files.
        std::vector<std::string> templates(kind.Prefabs.begin(), kind.Prefabs.end());
        for (ViewType view : kind.Views) templates.push_back(IM3ResBridge::Current().GetViewPrefab(view));
        for (const std::string& name : templates)
            EXPECT_TRUE(Engine::Templates::Has(name)) << "there is no assets/templates/board/" << name << ".json";
        for (const ParticlesPreloadData& effect : kind.Particles)
            EXPECT_TRUE(Engine::Files::HasShipped("particles/" + effect.Name + ".json")) << effect.Name;
        if (const std::string& icon = ItemsViewsSettings::Get(type).TaskIcon;
            !icon.empty() && icon.back() != '_')  // else a colour follows
            EXPECT_TRUE(Engine::Sprites::Has(icon)) << "there is no picture " << icon;
    }
}

TEST_F(KindTest, CanBeHiddenUnderAPool) {
    for (ItemType type : GetAll()) {
        // Goes by the order of ItemType: a kind placed after Loach is skipped, so where a new one
        // is put decides whether it is tested here.
        if (type > ItemType::Loach) continue;  // what pools lie on
        SCOPED_TRACE(Engine::EnumName(type));
        PlayOne(type, 4);
        errors.clear();
        const Item* item = Find(type);
        if (!item || !item->View) continue;
        // A clip may set alpha itself as it plays. The frame that follows gives it the chance to,
        // so a part that lights up again is caught.
        item->View->SetAlpha(0);
        Frame();  // its clips go on
        item->View->SceneObject->Each<Engine::Renderer>(
            [](const Engine::Renderer& part) {
                if (part.GetBounds().width > 0) EXPECT_EQ(part.GetAlpha(), 0) << part.GetObject().GetName();
            },
            false);
    }
}

TEST_F(KindTest, CanBeBrokenWhateverPowerItIsGiven) {
    for (ItemType type : GetAll()) {
        const ItemSettings& settings = ItemsSettings::Get(type);
        if (!settings.PowerMin) continue;  // its power says nothing
        for (int power : {0, 1000}) {
            SCOPED_TRACE(Engine::Format("{0} {1}", type, power));
            PlayOne(type, power);
            ASSERT_TRUE(Find(type));
            const bool limited = settings.PowerMax < 1000;
            // With a PowerMax of 5, a given 1000 becomes 5 and is logged, and 0 becomes 1 without
            // a word. Where PowerMax is 1000 or more, 1000 stays and nothing is logged.
            EXPECT_EQ(Find(type)->Power, !power ? 1 : limited ? settings.PowerMax : power);
            EXPECT_EQ(Logged("MaxPower"), power && limited);
            errors.clear();
            if (Find(type)->Power > 100) continue;  // breaks as with less, only longer
            BlastAll(Find(type)->Power + 1);
            Settle();
            // A switch waits for its lifts.
            if (type == ItemType::LiftSwitch) EXPECT_EQ(Find(type)->Power, 0);
            else EXPECT_FALSE(Find(type)) << "it can never be broken";
            EXPECT_EQ(errors.size(), 0u) << errors[0];
            errors.clear();
        }
    }
}

TEST_F(KindTest, LooksAsStrongAsItIsFromTheStartAndAfterEachHit) {
    // Chance chooses which of their parts goes, or when they blink; a switch also shows how many hits it has had.
    const std::set<ItemType> others{
        ItemType::ShellBox, ItemType::Lump, ItemType::Fireflies, ItemType::Caterpillar, ItemType::LiftSwitch};
    for (ItemType type : GetAll()) {
        const ItemSettings& settings = ItemsSettings::Get(type);
        if (!settings.PowerMin || settings.PowerMax < 2 || others.contains(type)) continue;
        SCOPED_TRACE(Engine::EnumName(type));
        // Tapping and waiting a second brings a fresh item and a struck one to the same point of
        // their stirring, so that just their strength can tell them apart.
        auto look = [&] {
            Settle();
            Find(type)->CellHitting->PlayTapEffect();
            Pass(1);
            return Look(*Find(type));
        };
        std::multiset<std::string> struck;
        // At 4 the fresh look is taken, then a blast leaves 3 and its look is kept in struck. The
        // next turn lays a new item of power 3, which must look the same. So each turn checks the
        // hit of the turn before, and the first has nothing to compare.
        for (int power = std::min(4, settings.PowerMax); power > 0; power--) {
            PlayOne(type, power);
            const auto fresh = look();
            if (!struck.empty()) EXPECT_EQ(struck, fresh) << "with " << power << " left";
            if (power == 1) break;
            Blast({Find(type)->Cell});
            struck = look();
            // Steps between higher powers may look alike, but the last one, from 2 to 1, must
            // show.
            if (power == 2) EXPECT_NE(struck, fresh) << "one must see that the next hit is the last";
        }
        errors.clear();
    }
}

TEST_F(KindTest, LooksLikeNoOther) {
    std::map<std::multiset<std::string>, ItemType> looks;
    for (auto [type, direction] : GetAllWays()) {
        SCOPED_TRACE(Engine::Format("{0} {1}", type, direction));
        const Item* item = PlayInTheMiddle(type, 2, 1, direction);
        if (!item || !item->View) continue;
        const auto look = Look(*item);
        EXPECT_EQ(look.empty(), type == ItemType::AntiBooster || type == ItemType::Emitter) << "unseen";
        // emplace keeps the first owner of a look and returns it. The same kind may share one
        // between its directions; another kind with that look fails, and both names are printed.
        if (!look.empty()) EXPECT_EQ(Engine::EnumName(looks.emplace(look, type).first->second), Engine::EnumName(type));
    }
}

TEST_F(KindTest, LiesInTheMiddleOfItsCellsWithItsNumberOnTop) {
    for (auto [type, direction] : GetAllWays()) {
        SCOPED_TRACE(Engine::Format("{0} {1}", type, direction));
        const Item* item = PlayInTheMiddle(type, 2, 1, direction);
        if (!item || !item->View || Look(*item).empty()) continue;
        // Starts inside out, so that the first picture sets both corners. The box then grows
        // around all pictures, numbers left aside, and its centre is compared with the average of
        // the cells' centres.
        Engine::Vec2 middle, from(99, 99), to(-99, -99);
        const std::vector<const Cell*> cells = CellsOf(*item);
        for (const Cell* cell : cells) middle = middle + cell->PosGlobal().XY() * (1.f / float(cells.size()));
        std::vector<const Engine::Renderer*> numbers, pictures;
        for (const Engine::Renderer* part : PartsOf(*item->View))
            (dynamic_cast<const Engine::Text*>(part) ? numbers : pictures).push_back(part);
        for (const Engine::Renderer* picture : pictures) {
            const Engine::Rect place = picture->GetBounds();
            from = {std::min(from.x, place.x), std::min(from.y, place.y)};
            to = {std::max(to.x, place.x + place.width), std::max(to.y, place.y + place.height)};
            for (const Engine::Renderer* number : numbers)
                EXPECT_GE(number->GetOrder(), picture->GetOrder()) << "the number would be hidden";
        }
        EXPECT_LT(((from + to) * .5f - middle).Length(), (cells.size() > 1 ? .2f : .6f) * Cell::Size);
        for (const Engine::Renderer* number : numbers)
            EXPECT_LT((number->GetTransform().GetPosition().XY() - middle).Length(), .6f * Cell::Size);
        // A centred box can still leave a cell bare, so for a large item some picture must cover
        // the middle of each cell.
        if (cells.size() == 1) continue;
        for (const Cell* cell : cells)
            EXPECT_TRUE(std::ranges::any_of(pictures,
                [cell](
                    const Engine::Renderer* picture) { return picture->GetBounds().Contains(cell->PosGlobal().XY()); }))
                << "nothing is seen at " << cell->Col << ", " << cell->Row;
    }
}

/// What is drawn later lies above.
static int GetDepth(const Engine::Renderer& part) {
    int depth = part.GetOrder();
    // Walks up to the root and lets each sorting group replace the depth, so the outermost group
    // wins. A part in no group keeps its own order.
    for (const Engine::SceneObject* object = &part.GetObject(); object; object = object->GetParent())
        if (const auto* group = object->Get<Engine::SortingGroup>()) depth = group->GetOrder();
    return depth;
}

TEST_F(KindTest, IsHiddenByNoFloorAndNoChip) {
    for (ItemType type : GetAll()) {
        if (type == ItemType::Bg) continue;
        SCOPED_TRACE(Engine::EnumName(type));
        const Item* item = PlayInTheMiddle(type, 2);
        if (!item || !item->View || Look(*item).empty()) continue;
        int lowest = INT_MAX, highest = 0;
        for (const Engine::Renderer* part : PartsOf(*item->View)) {
            lowest = std::min(lowest, GetDepth(*part));
            highest = std::max(highest, GetDepth(*part));
        }
        // The lowest part is measured against the floor, since all must be seen above it; the
        // highest against the chips, since it is enough that something shows over the chip.
        EXPECT_GT(lowest, ViewDepth::Bg) << "the floor hides it";
        if (ItemsSettings::OnChip().Has(type) || !item->Cell->Cans().Fall())
            EXPECT_GT(highest, ViewDepth::Chips) << "its chip hides it";
    }
}

/// All that can be seen of an item: its parts, and where, how large and how far in their clips they are.
struct CloseLook {
    std::vector<std::string> parts;
    // Nine for each entry of parts, in the same order.
    std::vector<float> numbers;

    // Appends, so one look can hold several moments; two looks compare equal only if these were
    // added in the same order.
    void Add(const std::vector<const Engine::Renderer*>& shown) {
        for (const Engine::Renderer* part : shown) {
            std::string name;
            float frame = 0;
            // The frame is divided by ten, so the tolerance of .05 below lets clips differ by less
            // than half a frame.
            if (auto* clip = dynamic_cast<const Engine::ClipRenderer*>(part))
                name = clip->GetClip()->GetName(), frame = clip->GetFrame() / 10;
            else if (auto* picture = dynamic_cast<const Engine::SpriteRenderer*>(part))
                name = picture->GetSprite()->name;
            else if (auto* text = dynamic_cast<const Engine::Text*>(part)) name = text->GetText();
            else continue;  // particles
            parts.push_back(Engine::Format("{0} {1} {2}", name, int(part->GetLayer()), part->GetOrder()));
            const Engine::Rect place = part->GetBounds();
            for (float number : {place.x, place.y, place.width, place.height, frame, part->GetAlpha(),
                     part->GetTransform().GetWorldScale().x, part->GetColor().r, part->GetColor().g})
                numbers.push_back(number);
        }
    }
    bool operator==(const CloseLook& other) const {
        return parts == other.parts &&
            std::ranges::equal(numbers, other.numbers, [](float a, float b) { return std::abs(a - b) < .05f; });
    }
    // GoogleTest calls this to print a look when a comparison fails.
    friend void PrintTo(const CloseLook& look, std::ostream* out) {
        *out << testing::PrintToString(look.parts) << testing::PrintToString(look.numbers);
    }
};

TEST_F(KindTest, ABonusThatWasMadeLooksLikeOneThatWasThere) {
    for (ItemType type : {ItemType::Sun, ItemType::LightH, ItemType::LightV, ItemType::Spinner}) {
        // Name and exact frame of each clip are compared, so Settle and a second more must bring
        // the made bonus to the very state of the laid one.
        auto look = [this] {
            std::vector<std::pair<std::string, float>> clips;
            At(0, 2)->Chip->View->SceneObject->Each<Engine::ClipRenderer>([&](const Engine::ClipRenderer& part) {
                if (part.GetClip()) clips.emplace_back(part.GetClip()->GetName(), part.GetFrame());
            });
            return clips;
        };
        PlayOne(type, 0);
        const auto there = look();
        PlayOne(ItemType::SimpleChip, 0);
        field->Items->Create<BonusChip>(type)->Create(At(0, 2), true, 0, 0);
        Settle();
        Pass(1);
        EXPECT_EQ(look(), there) << Engine::EnumName(type);
    }
}

TEST_F(KindTest, StirsAtEachTapAndIsWholeAfterwards) {
    using enum ItemType;
    for (ItemType type : {Carpets, Altar, Box, BoxColored, BoxSuper, Caterpillar, CandyGenerator, ShellBox, Flowers,
             BoxX4Spinners, Cocoon, Lump, MailBox, SandJar, StoneDragon, MetalDragon, Fireflies, BeetGenerator,
             Butterfly, ButterflyGround, Stone, Coconut, TinCan, Snail})
        for (bool struck : {false, true}) {
            SCOPED_TRACE(Engine::Format("{0} {1}", type, struck));
            // What one sees of it, ten times a second. At each second it is tapped (t) or left alone (_).
            std::uint64_t seed = 7;
            auto film = [&](std::string_view seconds) {
                std::vector<CloseLook> pictures;
                // The same seed starts each film, so that films differ by their taps and not by
                // chance.
                Engine::Random::Seed(seed);
                PlayOne(type, std::min(3, ItemsSettings::Get(type).PowerMax), GoalFor(type) + BirdsAndBeets);
                errors.clear();
                if (struck) {
                    Blast({Find(type)->CellHitting});
                    Pass(3);
                    Settle();
                }
                for (char second : seconds) {
                    // An item that went at the first hit leaves the film empty, and the test
                    // passes on to the next case.
                    if (!Find(type)) break;
                    if (second == 't') TapsByFinger(field->Items->Find(type).back()->Cell);  // any of its cells
                    for (int i = 0; i < 10; i++) {
                        Frames(6);
                        if (Find(type) && Find(type)->View) pictures.emplace_back().Add(PartsOf(*Find(type)->View));
                    }
                }
                return pictures;
            };
            // The third film is tapped at seconds 0 and 3. It must differ from the second, which
            // shows that one tap does not use up the answer.
            auto still = film("______"), once = film("t_____"), twice = film("t__t__");
            if (still.empty()) continue;                             // one hit was enough
            // When chance hides the effect of a tap, seeds 8 to 19 are tried in turn. All three
            // films are shot anew each time, for they can be compared only under the same seed.
            while ((once == still || twice == once) && ++seed < 20)  // it may just have stirred by itself
                still = film("______"), once = film("t_____"), twice = film("t__t__");
            EXPECT_TRUE(once != still) << "deaf to a tap";
            EXPECT_TRUE(twice != once) << "deaf to the second tap";
            // The last pictures, three seconds after the second tap, must hold as many parts as
            // those without taps.
            EXPECT_EQ(twice.back().parts.size(), still.back().parts.size()) << "a part is lost";
        }
}

TEST_F(KindTest, ShowsAtOnceThatItWasHit) {
    for (ItemType type : GetAll()) {
        const ItemSettings& settings = ItemsSettings::Get(type);
        if (!settings.PowerMin || settings.PowerMax < 2) continue;
        // Both looks share seed and board, and differ by one blast. Ten frames later, a sixth of a
        // second, the hit must be seen; power 2 keeps the item there to be looked at.
        auto look = [&](bool hit) {
            Engine::Random::Seed(7);
            PlayOne(type, 2, GoalFor(type) + BirdsAndBeets);
            errors.clear();
            if (hit) Blast({Find(type)->CellHitting});
            Frames(10);
            CloseLook look;
            look.Add(PartsOf(*Find(type)->View));
            return look;
        };
        EXPECT_NE(look(true), look(false)) << Engine::EnumName(type);
    }
}

TEST_F(KindTest, ShrinksFadesOrBreaksBeforeItIsGone) {
    using enum ItemType;
    for (bool goal : {true, false})
        for (ItemType type : {Carpets, Altar, Box, BoxColored, BoxSuper, BoxX4, CandyGenerator, ShellBox, Flowers,
                 BoxX4Spinners, Cocoon, Ice, Lump, SandJar, SoapBubble, Web, Fireflies, Butterfly, ButterflyGround,
                 Stone, Coconut, TinCan, Snail}) {
            if (type == Snail && goal) continue;  // it flies there
            SCOPED_TRACE(Engine::Format("{0} {1}", type, goal));
            PlayOne(type, 1, goal ? GoalFor(type) : "");
            errors.clear();
            // View and cell are taken now, as Find gives null once the item is gone, while the
            // view is still asked whether it was killed.
            const M3View* view = Find(type)->View;
            Cell* cell = Find(type)->CellHitting;
            float first = 0, last = 0;
            for (int frame = 0; frame < 300; frame++) {
                // Up to ten blasts, at frames 0 to 180, for kinds that take more than one even
                // with power 1.
                if (frame % 20 == 0 && frame < 200) Blast({cell});
                if (view->Killed()) break;
                // Sums width times height times alpha over the parts, so shrinking, fading and
                // breaking up all count down. Killed is asked before, so the sum kept is that of
                // the final frame on which the item was still shown, and it must be under a tenth
                // of the first.
                last = 0;
                for (const Engine::Renderer* part : PartsOf(*view))
                    if (!dynamic_cast<const Engine::ParticleSystem*>(part))
                        last += part->GetBounds().width * part->GetBounds().height * part->GetAlpha();
                if (!frame) first = last;
                Frame();
            }
            EXPECT_TRUE(view->Killed());
            EXPECT_LT(last, first / 10) << "it vanishes at a stroke";
        }
}

TEST_F(KindTest, ShowsItsSplintersAndSparks) {
    using enum ItemType;
    // Lifts and teleports have colours that levels choose; the others need one another.
    const std::set<ItemType> others{Lift, LiftSwitch, TeleportIn, TeleportOut, Receiver, Butterfly, ButterflyGround};
    for (ItemType type : GetAll()) {
        if (others.contains(type)) continue;
        SCOPED_TRACE(Engine::EnumName(type));
        // Starts with the effects the kind declares, trails aside, and each one seen is struck
        // off; what is left at the end was never shown.
        std::set<std::string> missing;
        for (const ParticlesPreloadData& effect : ItemsFactory::GetKind(type).Particles)
            if (!effect.Name.ends_with("_fly_particles")) missing.insert(effect.Name);  // trails are parts of views
        const int power = IsDragon(type) ? 3 : std::min(10, ItemsSettings::Get(type).PowerMax);
        // An effect can depend on the colour, so up to five colours are tried, each for at most
        // 600 frames with a blast every 50, which makes twelve.
        for (int color = 1; color <= 5 && !missing.empty(); color++) {
            PlayInTheMiddle(
                type, power, color, 1, Engine::Format(R"({"Item": "{0}", "Count": 20})", type) + BirdsAndBeets);
            for (int frame = 0; frame < 600 && !missing.empty(); frame++) {
                if (frame % 50 == 0) Blast(4, 4);
                Frame();
                for (const std::string& effect : GetEffects()) missing.erase(effect);
            }
        }
        errors.clear();
        EXPECT_EQ(missing, std::set<std::string>());
    }
}

TEST_F(KindTest, IsAsNewInTheNextLevelHoweverTheLastWasLeft) {
    for (ItemType type : GetAll()) {
        if (type == ItemType::Emitter) continue;  // unseen
        auto start = [&] {
            Engine::Random::Seed(7);
            PlayOne(type, std::min(3, ItemsSettings::Get(type).PowerMax), GoalFor(type) + BirdsAndBeets);
            errors.clear();
        };
        // Stops early when the item is gone, so later hits do not strike what took its place.
        auto hit = [&](int times, int frames) {
            for (int i = 0; i < times && Find(type); i++) {
                Blast({Find(type)->CellHitting});
                Frames(frames);
            }
        };
        // How it looks, stirs at a tap, and what is left after some hits.
        auto play = [&] {
            start();
            CloseLook look;
            Cell* cell = Find(type) ? Find(type)->CellHitting : At(0, 2);
            // Four looks, six frames apart; the tap comes after the first, which shows the item as
            // it was laid and the others its stirring.
            for (int i = 0; i < 4; i++) {
                for (ItemType there : cell->Items.GetTypes())  // some bring others along
                    if (const Item* one = cell->Items.Get(there); one->View) look.Add(PartsOf(*one->View));
                if (!i) cell->PlayTapEffect();
                Frames(6);
            }
            hit(5, 40);
            Settle();
            // The outcome goes in as text beside the parts, so one comparison covers looks, count
            // and goal.
            look.parts.push_back(Engine::Format("{0} are left, goal {1}, still flying {2}", Count(type),
                field->Tasks->List[0]->Count, int(field->Tasks->List[0]->Items.size())));
            return look;
        };
        const CloseLook fresh = play();
        struct Case {
            int hits, pace, left;
        };
        // The board is left twelve frames after four quick hits, at once after ten slower ones, or
        // 50 frames after those, while things may still fly or break. The next level is laid
        // straight over it, so anything kept and not reset shows up as a difference from fresh.
        for (const Case& c : {Case{4, 1, 12}, Case{10, 20, 0}, Case{10, 20, 50}}) {
            SCOPED_TRACE(Engine::Format(
                "{0}, left {1} frames after {2} hits, one each {3} frames", type, c.left, c.hits, c.pace));
            start();
            if (Find(type)) Find(type)->CellHitting->PlayTapEffect();
            hit(c.hits, c.pace);
            Frames(c.left);
            EXPECT_EQ(play(), fresh);
            Pass(1);
            ExpectQuiet();
        }
    }
}

TEST_F(KindTest, WhatLiesOnAChipIsSeenOrGone) {
    for (ItemType type : GetAll())
        for (ItemType rider : ItemsSettings::OnChip()) {
            if (!ItemsSettings::Get(type).IsChip()) continue;
            SCOPED_TRACE(Engine::Format("{0} on {1}", rider, type));
            PlayWith(Engine::Format(R"({"I": 2, "J": 1, "Type": "{0}", "Power": 1, "Color": 1}, )"
                                    R"({"I": 2, "J": 1, "Type": "{1}"}, {"I": 2, "J": 1, "Type": "Receiver"})",
                         type, rider),
                "");
            // After each round the rider must be either gone or drawn in the scene; one that lives
            // on with its view switched off fails.
            for (int blasts = 0; blasts < 3; blasts++) {
                BlastAll(1);
                Settle();
                const Item* left = Find(rider);
                if (left) EXPECT_TRUE(left->View && left->View->SceneObject->IsActiveInScene());
            }
            errors.clear();
        }
}

TEST_F(KindTest, IsHeldByAWebWhichTakesTheFirstHit) {
    for (ItemType type : GetAll()) {
        if (!ItemsSettings::Get(type).IsChip()) continue;
        SCOPED_TRACE(Engine::EnumName(type));
        PlayWith(Engine::Format(R"({"I": 2, "J": 1, "Type": "{0}", "Power": 1, "Color": 1}, )"
                                R"({"I": 2, "J": 1, "Type": "Web"})",
                     type),
            "");
        EXPECT_FALSE(At(2, 1)->Cans().Fall());
        // The web must take this blast alone: the item has power 1, so it would go if the hit
        // reached it too.
        Blast(2, 1);
        EXPECT_FALSE(At(2, 1)->Items.Has(ItemType::Web));
        EXPECT_TRUE(At(2, 1)->Items.Has(type));
        errors.clear();
    }
}

TEST_F(KindTest, KeepsItsKeyUntilTheLastHit) {
    for (ItemType type : {ItemType::Coconut, ItemType::TinCan, ItemType::SandJar}) {
        SCOPED_TRACE(Engine::EnumName(type));
        PlayWith(
            Engine::Format(R"({"I": 2, "J": 1, "Type": "{0}", "Power": 2}, {"I": 2, "J": 1, "Type": "Key"})", type),
            "");
        // With power 2 the first blast must leave the key where it is, and after the second it
        // must be gone.
        for (bool stays : {true, false}) {
            Blast(2, 1);
            Settle();
            EXPECT_EQ(At(2, 1)->Items.Has(ItemType::Key), stays);
        }
    }
}

TEST_F(KindTest, HoldsTheBoardBusyUntilChipsHaveFallenWhereItWas) {
    auto gaps = [this] {
        std::vector<int> cells;
        for (const Cell* cell : field->Cells->List)
            if (!cell->Chip) cells.push_back(cell->Index);
        return cells;
    };
    for (ItemType type : GetAll()) {
        SCOPED_TRACE(Engine::EnumName(type));
        PlayOne(type, std::min(3, ItemsSettings::Get(type).PowerMax), GoalFor(type), "",
            {"123451234512", "345123451234", "___451234512", "___123455255"});
        for (int blasts = 0; blasts < 4 && Find(type); blasts++) {
            // Notes the chip, or null, in each cell the item is hit through. Five frames after the
            // blast the cell may be empty or hold that same chip, but no other.
            std::map<const Cell*, const Item*> chips;
            for (const Item* piece : field->Items->Find(type)) chips[piece->CellHitting] = piece->CellHitting->Chip;
            Blast({Find(type)->CellHitting});
            Frames(5);
            const bool goesAtOnce = type == ItemType::BlowZone || type == ItemType::Butterfly;
            for (auto [cell, chip] : chips)
                if (!goesAtOnce && cell->Chip) EXPECT_EQ(cell->Chip, chip) << "one falls through what breaks";
            Settle();
            // Settle takes the board to be at rest. If another second still fills or opens a gap,
            // that was too early.
            const std::vector<int> rested = gaps();
            Pass(1);
            EXPECT_EQ(gaps(), rested) << "a lost level, or a hint, would come too early";
        }
        errors.clear();
    }
}

TEST_F(KindTest, IsCountedByItsGoal) {
    for (ItemType type : GetAll()) {
        if (!IsCounted(type)) continue;
        SCOPED_TRACE(Engine::EnumName(type));
        PlayOne(type, 1, GoalFor(type));
        // No event asks for what is large or spreads.
        const bool forEvents = !dynamic_cast<MultiCellItem*>(Find(type)) && type != ItemType::Loach;
        field->CollectInfo->BindToCollect({{type, Find(type)->Color, "icon_coin"}});
        BlastAll(9);
        Settle();
        EXPECT_TRUE(field->Tasks->AllCompleted()) << "its Hit counts no goal: see Tasks->FindEnabledToCollect";
        if (forEvents) EXPECT_GT(field->CollectInfo->GetAll().at(0).Count, 0) << "nor for an event: see TrackCollect";
        errors.clear();
    }
}

TEST_F(KindTest, IsTakenWholeByACaterpillarAndCounted) {
    for (ItemType type : GetAll()) {
        if (!IsCounted(type)) continue;
        SCOPED_TRACE(Engine::EnumName(type));
        PlayOne(
            type, 3, GoalFor(type), R"(, {"I": 8, "J": 2, "Type": "Caterpillar", "Color": 3, "Power": 1, "Int1": 1})");
        // In the default rows (2, 0) holds a 3, the colour of the caterpillar, so this blast sets
        // it off.
        Blast(2, 0);  // its food
        Pass(3);
        Settle();
        // Power 3 tells eating from hitting: the item must go as a whole, not lose one of three.
        if (type != ItemType::Loach && type != ItemType::SimpleChip) EXPECT_EQ(Count(type), 0);
        EXPECT_TRUE(field->Tasks->AllCompleted());
        errors.clear();
    }
}

TEST_F(KindTest, ComesOutOfAQueueAsItIsDescribedOnceAndInOrder) {
    for (ItemType type : GetAll()) {
        const ItemSettings& settings = ItemsSettings::Get(type);
        if (!settings.IsChip() && !settings.OnChip()) continue;
        if (type == ItemType::SimpleChip) continue;
        SCOPED_TRACE(Engine::EnumName(type));
        const int power = settings.PowerMin ? std::min(2, settings.PowerMax) : 1;
        // For a kind that lies on a chip the middle entry also brings a chip of colour 4 for it to
        // lie on. The purple chips before and after show whether the order was kept.
        const std::string one = Engine::Format(R"({"Type": "{0}", "Power": {1}})", type, power),
                          purple = R"({"Type": "SimpleChip", "Color": 5})",
                          queue = "{\"Items\": [" + purple + "]}, {\"Items\": [" +
            (settings.OnChip() ? R"({"Type": "SimpleChip", "Color": 4},)" : "") + one + "]}, {\"Items\": [" + purple +
            "]}";
        Play({"1", "1", "2", "2", "3"}, WithQueue(queue));
        Settle();
        // Emptied, the column fills from the bottom: the first purple lands in row 4, the kind in
        // row 3 and the second purple in row 2, as is checked below.
        for (int row = 0; row < 5; row++) {
            At(0, row)->Chip->Kill();
            At(0, row)->Refresh();
        }
        for (int i = 0; i < 60; i++) {  // each of these plans the fall anew
            Frame();
            field->SetDirty();
        }
        Settle();
        // Planning the fall again on each frame must not bring the same entry twice.
        EXPECT_EQ(field->Items->Find(type).size(), 1u);
        Item* there = At(0, 3)->Items.Get(type);
        ASSERT_TRUE(there);
        EXPECT_EQ(there->Power, power);
        EXPECT_TRUE(At(0, 4)->Chip && At(0, 4)->Chip->Color == 5);
        EXPECT_TRUE(At(0, 2)->Chip && At(0, 2)->Chip->Color == 5);
        BlastAll(3);
        Settle();
        EXPECT_EQ(errors.size(), 0u) << errors[0];
        errors.clear();
    }
}

TEST_F(KindTest, NeverLiesOverAnotherOfItsKind) {
    for (ItemType type : GetAll()) {
        field->Clear();
        // A throwaway, made only to learn from its class whether the kind takes several cells.
        Item* sample = field->Items->Create(type);
        const bool large = dynamic_cast<MultiCellItem*>(sample);
        sample->Kill();
        if (!large) continue;
        // The second one's head on the first one's body, its body on the first one's head, and both in one place.
        for (auto [col, row] : {std::pair{1, 1}, {1, 0}, {0, 1}, {-1, -1}, {-1, 0}, {0, -1}, {0, 0}})
            for (int direction : {0, 1, 2, 3}) {
                // A kind with no direction is laid once, with 0, and the remaining three turns are
                // skipped.
                if (direction && !IsDragon(type) && type != ItemType::Caterpillar) break;
                SCOPED_TRACE(Engine::Format("{0} {1} {2} {3}", type, col, row, direction));
                const bool carpet = type == ItemType::Carpets;
                const char* record =
                    R"({"I": {1}, "J": {2}, "Type": "{0}", "Power": 2, "Color": 1, "Int1": {3}, "Int2": 2, "Ints1": [1]})";
                // The first lies at (4, 4) and the second at an offset from it. For a carpet the
                // last value is 2 in both, its width and not a direction.
                PlayWith(Engine::Format(record, type, 4, 4, carpet ? 2 : 1) + "," +
                        Engine::Format(record, type, 4 + col, 4 + row, carpet ? 2 : direction),
                    "", Rows(8, "12345123"));
                errors.clear();
                std::size_t pieces = 0;
                for (const Item* piece : field->Items->Find(type)) {
                    // A cell gives one item for a kind, so where two overlapped, the piece that
                    // its own cell does not give back would fail here.
                    ASSERT_TRUE(piece->Cell && piece->Cell->Items.Get(type) == piece);
                    // Heads plus their children must make up all the pieces, so no body may be
                    // left behind without a head.
                    if (piece->IsHead()) pieces += 1 + static_cast<const MultiCellItem*>(piece)->Children.size();
                }
                EXPECT_EQ(pieces, field->Items->Find(type).size());
                BlastAll(3);
                Settle();
                EXPECT_EQ(errors.size(), 0u) << errors[0];
                errors.clear();
            }
    }
}
