#include <google/protobuf/text_format.h>
#include <gtest/gtest.h>

#include "profile.pb.h"

namespace {

using google::protobuf::DescriptorPool;
using google::protobuf::Message;
using google::protobuf::MessageFactory;
using google::protobuf::TextFormat;

struct Case {
  std::string_view message, content, bytes;
};

std::unique_ptr<Message> Make(std::string_view name) {
  const auto* type =
      DescriptorPool::generated_pool()->FindMessageTypeByName("GameFramework.Meta.Protocol." + std::string(name));
  return type ? std::unique_ptr<Message>(MessageFactory::generated_factory()->GetPrototype(type)->New()) : nullptr;
}

std::string Hex(const std::string& bytes) {
  std::string text;
  for (const unsigned char byte : bytes) text += fmt::format("{}{:02X}", text.empty() ? "" : " ", byte);
  return text;
}

std::string FromHex(std::string_view text) {
  std::string bytes;
  for (size_t i = 0; i < text.size(); i += 3) bytes += char(std::stoi(std::string(text.substr(i, 2)), nullptr, 16));
  return bytes;
}

class ProtocolTest : public testing::TestWithParam<Case> {};

// What the backend reads and writes, byte by byte.
TEST_P(ProtocolTest, SpeaksAsTheBackend) {
  const auto& [name, content, bytes] = GetParam();
  const auto message = Make(name), read = Make(name);
  ASSERT_TRUE(message) << name;
  ASSERT_TRUE(TextFormat::ParseFromString(std::string(content), message.get())) << name;
  EXPECT_EQ(Hex(message->SerializeAsString()), bytes) << name << " { " << content << " }";
  ASSERT_TRUE(read->ParseFromString(FromHex(bytes)));
  EXPECT_EQ(read->DebugString(), message->DebugString());
}

INSTANTIATE_TEST_SUITE_P(
    Messages, ProtocolTest,
    testing::ValuesIn(std::vector<Case>{
        {"DtoIdentity", "platform_name: DEVICE uid: 'abc'", "18 01 22 03 61 62 63"},
        {"DtoIdentity", "platform_name: VK platform: 'a' identity: 'b'", "0A 01 61 12 01 62 18 07"},
        {"DtoPagination", "last_id: 0", "08 00"},
        {"DtoCurrency", "currencyId: 'c' count: -1", "0A 01 63 10 FF FF FF FF FF FF FF FF FF 01"},
        {"DtoFloatCurrency", "count: 1", "11 00 00 00 00 00 00 F0 3F"},
        {"DtoItem",
         "id: 'a' type_id: 'b' count: 1 link_id: 'c' attributes {} slots { index: 2 } details {} plain: true upgrades "
         "{ to_level: 3 next_type_id: 'd' seconds_left: 4 is_speed_up_used: true speed_up_used_currency {} }",
         "0A 01 61 12 01 62 1A 02 08 02 22 00 2A 00 30 01 38 01 42 01 63 4A 0B 10 03 2A 01 64 38 04 40 01 4A 00"},
        {"DtoShopPosition", "order: 1 price {} tree {} currency {} attributes {}", "18 01 22 00 2A 00 32 00 3A 00"},
        {"DtoReward", "currency {} items: 'a'", "0A 00 1A 01 61"},
        {"DtoCreateProfileRequest", "identities { platform_name: DEVICE } identities { uid: 'a' } secret: 's'",
         "22 02 18 01 22 03 22 01 61 2A 01 73"},
        {"DtoCreateProfileRequest", "analytics_id: 'a' identity {} offline_sessions_count: 2 details {}",
         "12 01 61 1A 00 30 02 9A 06 00"},
        {"DtoCreateProfileResponse", "secret_key: 's' profile { id: 'p' } server_timestamp: 300",
         "0A 01 73 12 03 0A 01 70 18 AC 02"},
        {"DtoCheckNicknameResponse", "error: BAD_SYMBOLS", "08 04"},
        {"DtoSetAttributesRequest", "attributes {} mutation_response_mask: 1", "0A 00 A0 06 01"},
        {"DtoBaseProfile",
         "is_test: true revision: 1 client_revision: 1 clan {} is_developer: true unread_mails_count: 1 "
         "next_update_seconds_left: 1 display_name: 'd' country_code: 'c' country_name: 'n' season_passes {}",
         "50 01 58 01 88 01 01 9A 01 00 A0 01 01 C0 01 01 C8 01 01 D2 01 01 64 DA 01 01 63 E2 01 01 6E AA 06 00"},
        {"DtoBaseProfile",
         "money {} ab_tests {} items {} battles_count: 1 reg_date: 1 update_date: 1 cents_payed: 1 properties {} "
         "attributes {} item_upgrades {} timers {} rewards {} ratings {}",
         "1A 00 22 00 2A 00 30 01 38 01 40 01 48 01 72 00 7A 00 82 01 00 92 01 00 AA 01 00 B2 01 00"},
        {"DtoShortProfile", "has_vip: true clan_info { tag: 't' } frame_id: 'f' online_info { status: HANGAR }",
         "2A 02 08 02 4A 01 66 58 01 62 03 12 01 74"},
        {"DtoUnclaimedReward", "reward_id: 1 itemsMap {} items: 'i' attributes {}", "08 01 22 00 2A 01 69 A2 01 00"},
        {"DtoPlayerRatingState", "is_active: true plane_league: 1 score: 2", "10 02 18 01 30 01"},
        {"DtoItemSlotChange", "deleted_index: 0", "18 00"},
        {"DtoProfileMutation", "revision: 7 patches {} patches { client_revision: 1 } notifications { level_up {} }",
         "08 07 2A 02 12 00 52 00 52 02 08 01"},
        {"DtoCompensationNotification", "for { currency {} } with { item: '' }", "0A 02 0A 00 12 02 12 00"},
        {"DtoProfileChange", "cause_id: 'c' property_changes {} reward_changes { id: 1 } extensions {}",
         "0A 01 63 3A 00 42 02 08 01 A2 06 00"},
        {"DtoItemChange", "src { slot_id: 1 } dst {} target {}", "12 02 10 01 1A 00 22 00"},
        {"Wj.DtoGetProfileData.Response",
         "profile { id: 'p' } rewards {} subscriptions { seconds_left: 1 auto_renew: true } save_version: 3 "
         "save_date_ts: 5",
         "20 03 2A 00 32 04 10 01 18 01 3A 03 0A 01 70 40 05"},
        {"Wj.DtoCreateProfileResponse", "profile {} rewards {} subscriptions {} save_version: 1 save_date_ts: 1",
         "12 00 22 00 2A 00 30 01 38 01"},
        {"Wj.DtoSetSave.Request", "save: 's' save_version: 2", "0A 01 73 10 02"},
        {"Wj.DtoUnsubscribe.Request", "sku: 's' delete_immediately: true", "0A 01 73 10 01"},
        {"Wj.DtoDeleteAccount.Request", "", ""},
    }));

TEST(ProtocolTest, KeepsWhatItDoesNotKnow) {
  GameFramework::Meta::Protocol::DtoCurrency currency;
  ASSERT_TRUE(currency.ParseFromString(FromHex("50 05 10 01")));  // a field 10
  EXPECT_EQ(Hex(currency.SerializeAsString()), "10 01 50 05");
}

}  // namespace
