/*
 * Posts the names and values URL-encoded over plain HTTP and parses the body as JSON whatever the
 * status; a failed request or a body that isn't JSON gives null.
 */
#include "tools/http_server/post_form.h"

#include <httplib.h>

namespace Tools {

Engine::Json PostForm(const std::string& address, const std::string& path,
                      const std::vector<FormField>& form) {
    httplib::Client client("http://" + address);
    client.set_read_timeout(std::chrono::minutes(1));
    httplib::Params fields;
    for (const FormField& field : form) fields.emplace(field.name, field.value);
    auto answer = client.Post(path, fields);
    return answer ? Engine::Json::Parse(answer->body).value_or(nullptr) : nullptr;
}

}  // namespace Tools
