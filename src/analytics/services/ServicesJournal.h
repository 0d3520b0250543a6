#pragma once
#include "analytics/services/StatParams.h"

namespace Games {

/// What outside services were told, for tests and curious people. Debug builds write each call as a line of JSON into
/// "services_journal.jsonl" of the data folder, from the start of the run; what players get writes nothing.
///
///     {"to":"DevToDev","call":"CustomEvent","name":"Focus","values":[["event","FocusReturn"],["sessionNum",1]]}
class ServicesJournal {
public:
    static constexpr std::string_view FileName = "services_journal.jsonl";

    static void Write(
        std::string_view service, std::string_view call, std::string_view name = {}, const StatParams& values = {});
};

}  // namespace Games
