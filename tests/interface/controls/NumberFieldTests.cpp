/*
 * Types into fields through the shared text handler, which passes letters to the field that was
 * clicked last. Enter, a backquote or switching the field off ends the typing, and later letters
 * change nothing. The number field turns finished text into a value within its limits and tells
 * listeners about changes.
 */
#include "core/GameTest.h"
#include "engine/Templates.h"
#include "engine/Typing.h"
#include "interface/buttons/YarButton.h"
#include "interface/controls/NumberField.h"

using namespace Games;

using NumberFieldTest = GameTest;

TEST_F(NumberFieldTest, TakesNumbersWithinItsLimits) {
    auto* number = Engine::Templates::Instantiate<NumberField>(
        "DevNumber", Engine::SceneObject::Create("root", nullptr, Engine::SceneObject::Kind::Rect));
    std::vector<int> heard;
    number->OnChangeListeners.Add([&heard](int value) { heard.push_back(value); });
    number->Set(7, 1, 20);
    auto* field = number->GetObject().Find("Field")->Get<InputField>();
    // A click starts from an empty text, otherwise "12" after 7 would read 712 and end up as 20.
    auto type = [&](const std::string& text) {
        field->Click();
        for (std::size_t i = 0; i < text.size(); i++) Engine::Typing::OnText()(std::string_view(text).substr(i, 1));
        Engine::Typing::OnText()("\n");
        return field->GetText();
    };
    EXPECT_EQ(type("12"), "12");
    EXPECT_EQ(type("99"), "20");
    // Text that is no number is dropped whole, not cut to 3, and the former value returns.
    EXPECT_EQ(type("3x"), "20");
    EXPECT_EQ(type(""), "20");
    number->GetObject().Find("Plus")->Get<YarButton>()->Click();
    number->GetObject().Find("Minus")->Get<YarButton>()->Click();
    // Neither Set nor the refused texts are heard, nor is Plus, as 20 is already the upper limit.
    EXPECT_EQ(heard, (std::vector{12, 20, 19}));
    Engine::Typing::OnText()("5");
    EXPECT_EQ(field->GetText(), "19") << "nobody types into it any more";
}

TEST_F(NumberFieldTest, LettersGoWholeAndNoneIntoAFieldThatIsClosed) {
    auto* field = Engine::Templates::Instantiate<InputField>(
        "DevField", Engine::SceneObject::Create("root", nullptr, Engine::SceneObject::Kind::Rect));
    field->Click();
    field->Click();  // to make sure
    auto shown = [field] { return field->GetObject().GetBelow<Engine::Text>()->GetText(); };
    EXPECT_EQ(shown(), "|");
    // The backspace must remove both bytes of the last letter.
    for (const char* letter : {"a", "я", "ж", "\b"}) Engine::Typing::OnText()(letter);
    EXPECT_EQ(field->GetText(), "aя");
    EXPECT_EQ(shown(), "aя|");
    Engine::Typing::OnText()("`");  // opens the debug options
    EXPECT_EQ(shown(), "aя") << "here nobody types any more";
    field->Click();
    field->MaxLength = 5;
    // The limit counts bytes: "aя" takes 3 and b makes 4, so the two-byte letter is refused, c
    // still fits as the fifth, and d does not.
    for (const char* letter : {"b", "ж", "c", "d"}) Engine::Typing::OnText()(letter);
    EXPECT_EQ(field->GetText(), "aяbc") << "no more than it has room for";
    field->GetObject().SetActive(false);
    Engine::Typing::OnText()("\b");
    EXPECT_EQ(field->GetText(), "aяbc");
}
