#include "engine/Window.h"
#include "engine/App.h"
#include "engine/Log.h"

namespace Engine {

bool Window::Open() { return true; }
void Window::Close() {}
void Window::ReadEvents(bool) {}
void Window::Draw() {}
bool Window::WaitsForDisplay() { return false; }
bool Window::Save(const std::string&) {
    Log::Error("There are no pictures without graphics");
    return false;
}
std::string Window::GetLanguage() { return "en"; }
void Window::OpenAddress(const std::string&) {}
void Window::CopyToClipboard(const std::string&) {}

}  // namespace Engine
