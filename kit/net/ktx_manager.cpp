/*
 * Reads the three kinds of text that the gateway library leaves and tells the bound handlers.
 * OnFrame takes a text out of its slot and gives it to the reader of its kind. The readers treat
 * failure differently: a token handler gets a default KtxInfo, a speed test's handler gets null,
 * and a bad text about a better line is only logged. The file methods keep the line of a speed
 * test until ReadToken uses it up.
 */
#include "kit/net/ktx_manager.h"

#include "engine/base/clock.h"
#include "engine/base/crypto.h"
#include "engine/base/fields.h"
#include "engine/base/text.h"
#include "kit/foundation/files/file_system_manager.h"
#include "kit/net/ktx_proxy.h"

namespace BKPublic::KTX {
namespace {

constexpr std::int32_t tokenReply = 2;
constexpr std::chrono::seconds lineCounts{86'400};

// The name under which a service's fastest line is kept.
std::string CacheKey(const auto& reply) {
    // Replies to token requests and speed tests both come through here, so a line saved after a
    // test is found by a later token of the same service. Another order of the numbers would lose
    // the lines already saved.
    return Engine::Md5::HexOf(std::to_string(reply.bsid) + std::to_string(reply.port) +
                              std::to_string(reply.proid));
}

// Throws instead of giving a default, so one bad number fails the whole reply in the reader's
// catch.
template <class T>
T ReadNumber(const std::string& text) {
    if (auto number = Engine::ParseNumber<T>(text)) return *number;
    throw Engine::ArgumentError("a number is missing");
}

// Expects address, port, UDP port and the real mark in this order, and ignores further parts. It
// doesn't throw: the caller leaves out a bad line and keeps the others.
std::optional<KtxServerInfo> ReadLine(const std::vector<std::string>& parts) {
    if (parts.size() < 4) return std::nullopt;
    auto port = Engine::ParseNumber<std::uint16_t>(parts[1]),
         udpPort = Engine::ParseNumber<std::uint16_t>(parts[2]);
    auto isReal = Engine::ParseNumber<int>(parts[3]);
    if (!port || !udpPort || !isReal) return std::nullopt;
    return KtxServerInfo{.Ip = parts[0], .Port = *port, .UdpPort = *udpPort, .IsReal = *isReal};
}

}  // namespace

// The slots are static and may hold a text from before this manager existed, which the first frame
// would otherwise deliver.
void KTXManager::OnCreated() {
    for (std::string* slot : {&TokenData, &DelayData, &SwitchChannelData})
        Take(*slot);  // Nobody waits for them.
}

// Take holds the lock only while it empties the slot, so the readers and their handlers run
// without it and may start a new request. An empty text means that nothing came.
void KTXManager::OnFrame(float) {
    if (std::string text = Take(TokenData); !text.empty()) GetAccessTokenCB(text);
    if (std::string text = Take(DelayData); !text.empty()) GetAccessDelayCB(text);
    if (std::string text = Take(SwitchChannelData); !text.empty()) GetSwitchChannelDataCB(text);
}

// For "2|0|a|b" the type is 2, the result 0 and the reply "a|b". The handler is called after a
// failure too, and since the info is only assigned once ReadToken has returned, it then still has
// its default values.
void KTXManager::GetAccessTokenCB(const std::string& data) {
    auto info = std::make_shared<KtxInfo>();
    try {
        // The reply may hold bars itself.
        std::size_t first = data.find('|'), second = data.find('|', first + 1);
        // Without a first bar, first is npos and first + 1 wraps to 0, so the second search finds
        // nothing either. This one test covers both.
        if (second == data.npos) throw Engine::ArgumentError("a token reply without its parts");
        int type = ReadNumber<int>(data.substr(0, first));
        int result = ReadNumber<int>(data.substr(first + 1, second - first - 1));
        m_Logger.Info("请求ktx得到返回值：type={0}，result={1}", type, result);
        if (type == tokenReply && result == 0)
            *info = ReadToken(data.substr(second + 1));
        else
            m_Logger.Info("请求ktx失败，得到返回值：type={0}，result={1}", type, result);
    } catch (const Engine::Error& error) {
        m_Logger.Error(error.what());
    }
    if (AccessTokenCB) AccessTokenCB(info);
}

KtxInfo KTXManager::ReadToken(const std::string& text) const {
    auto reply = Engine::ReadJson<TokenInfoForJson>(text);
    KtxInfo info{true, reply.token, reply.bsid, reply.port, {}};
    for (const auto& server : reply.servers)
        for (const auto& [normal] : server.s)
            if (auto line = ReadLine(normal))
                info.ServerInfo.push_back(*line);
            else
                m_Logger.Error("a relay line can't be read: " + Engine::Join(normal, ", "));
    m_Logger.Info("加载本地缓存");
    std::string cache = KTXProxy::Instance()->m_sKtxInfoPath + '/' + CacheKey(reply);
    // A saved line replaces all lines of the reply. Its file is deleted at once, so it serves a
    // single token and the next one needs a new speed test.
    if (auto line = LoadFromFile(cache)) {
        m_Logger.Info("成功本地缓存");
        DelKtxInfoFile(cache);
        info.ServerInfo = std::move(*line);
    }
    return info;
}

void KTXManager::GetAccessDelayCB(const std::string& data) {
    std::shared_ptr<KtxDelayInfo> info;
    try {
        auto reply = Engine::ReadJson<KtxDelayInfoForJson>(data);
        auto line = reply.s.size() > 1 ? Engine::Split(reply.s[0], ",") : std::vector<std::string>();
        if (line.size() < 3) throw Engine::ArgumentError("a speed test without a line");
        info = std::make_shared<KtxDelayInfo>(KtxDelayInfo{.Ip = line[0],
                                                           .Port = ReadNumber<int>(line[1]),
                                                           .Delay = ReadNumber<float>(reply.s[1]),
                                                           .UdpPort = ReadNumber<int>(line[2]),
                                                           .IsReal = reply.s_type});
        // Must be set before the handler runs, because KTXProxy::AccessDelayCB saves the line
        // under this name.
        KTXProxy::Instance()->ktxPathMd5 = CacheKey(reply);
    } catch (const Engine::Error& error) {
        m_Logger.Info(error.what());
        m_Logger.Info("ktx请求测速失败");
    }
    if (AccessDelayCB) AccessDelayCB(info);
}

void KTXManager::GetSwitchChannelDataCB(const std::string& data) {
    m_Logger.Info("获取到比当前延迟更小的线路！");
    auto parts = Engine::Split(data, "|");
    std::shared_ptr<KtxSwitchChannelInfo> info;
    try {
        if (parts.size() < 5) throw Engine::ArgumentError("a better line without its parts");
        info = std::make_shared<KtxSwitchChannelInfo>(
            KtxSwitchChannelInfo{parts[0], ReadNumber<int>(parts[1]), ReadNumber<int>(parts[2]),
                                 ReadNumber<int>(parts[3]), ReadNumber<int>(parts[4])});
    } catch (const Engine::Error& error) {
        // Nothing is told to the handler: the game simply stays on its present line.
        return m_Logger.Error(error.what());
    }
    if (SwitchChannelDataCB) SwitchChannelDataCB(info);
}

void KTXManager::SaveKtxInfo(const std::string& path, const KtxDelayInfo& info) const {
    if (path.empty()) return m_Logger.Info("请先设置测速链路数据存储路径");
    try {
        Files()->DeleteFile(Engine::Path(path).parent_path());  // A file in the folder's place.
        // A list with one line, as LoadFromFile reads a list back.
        Files()->WriteAllText(path, Engine::WriteValue(std::vector{info}).Write());
    } catch (const std::exception& error) {
        m_Logger.Error("[ktxproxy] --> 保存本地文件失败");
        m_Logger.Error(error.what());
    }
}

// Gives nothing for a missing, old, empty or unreadable file, and ReadToken then keeps the
// gateway's lines.
std::optional<std::vector<KtxServerInfo>> KTXManager::LoadFromFile(const std::string& path) const {
    try {
        if (!Files()->FileExists(path, ReadMode::CheckALL)) {
            m_Logger.Info("加载缓存测速链路路径不存在");
            return std::nullopt;
        }
        // File times have a clock of their own; they are brought to the system's clock before the
        // subtraction.
        auto written = std::chrono::file_clock::to_sys(
            std::filesystem::last_write_time(Engine::Path(Files()->GetSavePath()) / path));
        // The age is cut to whole seconds, so a file of 86,400.9 seconds still counts and one of
        // 86,401 doesn't.
        if (std::chrono::duration_cast<std::chrono::seconds>(Engine::Clock::Now() - written) > lineCounts) {
            m_Logger.Info("加载缓存测速链路文件失效");
            return std::nullopt;
        }
        std::string text = Files()->ReadAllText(path, ReadMode::CheckALL).value_or("");
        if (text.empty()) {
            m_Logger.Error("[ktxproxy] --> 缓存文件为空");
            return std::nullopt;
        }
        return Engine::ReadJson<std::vector<KtxServerInfo>>(text);
    } catch (const std::exception& error) {
        m_Logger.Error("[ktxproxy] --> 打开本地文件失败");
        m_Logger.Error(error.what());
        return std::nullopt;
    }
}

// Errors end here, so that a file which can't be deleted doesn't spoil the token reply being read.
void KTXManager::DelKtxInfoFile(const std::string& path) const {
    try {
        Files()->DeleteFile(path);
    } catch (const std::exception& error) {
        m_Logger.Error("[ktxproxy] --> 删除本地文件失败" + std::string(error.what()));
    }
}

}  // namespace BKPublic::KTX
