/*
 * Gives an id for this user on this machine and tells whether a network is up. GetId keys a hash
 * with the machine's id and feeds it the user's number, so users of one machine get different ids.
 * IsOnline needs one address that leads out, on a card that runs.
 */
#include "engine/Device.h"
#include "engine/Crypto.h"
#include "engine/Log.h"
#include <fstream>
#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>
#include <unistd.h>

namespace Engine {

std::string Device::GetId() {
    for (const char* file : {"/etc/machine-id", "/var/lib/dbus/machine-id"}) {
        std::string machine;
        std::ifstream(file) >> machine;
        if (machine.size() != 32) continue;  // also "uninitialized"
        std::string id;
        // Sixteen bytes give 32 digits, the high half first: 0xA7 becomes "a7". The & 15 also
        // drops the sign bits of a negative char.
        for (char c : Crypto::HmacSha256(machine, Format("glintmere {0}", getuid())).substr(0, 16))
            for (int half : {c >> 4 & 15, c & 15}) id += "0123456789abcdef"[half];
        return id;
    }
    return {};
}

/// Addresses that a network card gives itself lead nowhere.
static bool LeadsOut(const sockaddr* address) {
    // getifaddrs may list a card without an address.
    if (!address) return false;
    if (address->sa_family == AF_INET)
        return ntohl(reinterpret_cast<const sockaddr_in*>(address)->sin_addr.s_addr) >> 16 != 0xA9FE;
    return address->sa_family == AF_INET6 &&
        !IN6_IS_ADDR_LINKLOCAL(&reinterpret_cast<const sockaddr_in6*>(address)->sin6_addr);
}

bool Device::IsOnline() {
    ifaddrs* list = nullptr;
    if (getifaddrs(&list)) return true;  // it can't say: requests will tell
    bool online = false;
    for (ifaddrs* card = list; card; card = card->ifa_next) {
        bool runs = card->ifa_flags & IFF_UP && card->ifa_flags & IFF_RUNNING && !(card->ifa_flags & IFF_LOOPBACK);
        online |= runs && LeadsOut(card->ifa_addr);
    }
    freeifaddrs(list);
    return online;
}

}  // namespace Engine
