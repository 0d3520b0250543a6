/*
 * Builds the part of a URL after the question mark: names and values are escaped, text goes in as
 * it is, a null leaves "key=", and other values go in as their dumped JSON.
 */
#include "foundation/utils/QueryUtils.h"
#include "engine/Web.h"

namespace Games {

std::string QueryUtils::MakeQueryString(const Engine::Json& values) {
    std::string query;
    for (auto& [key, value] : values.Entries()) {
        if (!query.empty()) query += '&';
        query += Engine::WebRequest::Escape(key) + '=' +
            Engine::WebRequest::Escape(value.IsText() ? value.Text()
                    : value.IsNull()                  ? ""
                                                      : value.Dump());
    }
    return query;
}

}  // namespace Games
