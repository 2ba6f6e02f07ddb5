#include "standins/store/StoreSdk.h"

#include "engine/assets/Assets.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"
#include "standins/store/PayDialog.h"

namespace game {

REGISTER(StorePrices)

namespace {

/// One product a line: what the player owns, and what is paid but not yet handed out.
class Ledger {
 public:
  explicit Ledger(const char* name) : _file(Folders::Services() / "store" / name) {}

  std::vector<std::string> Lines() const {
    std::vector<std::string> lines;
    const std::string text = SafeFile::Read(_file).value_or("");
    for (std::string_view rest = text; !rest.empty();) {
      const std::string_view line = rest.substr(0, rest.find('\n'));
      rest.remove_prefix(std::min(line.size() + 1, rest.size()));
      lines.emplace_back(line);
    }
    return lines;
  }
  bool Has(const std::string& id) const {
    const auto lines = Lines();
    return std::find(lines.begin(), lines.end(), id) != lines.end();
  }
  void Add(const std::string& id) const { Write(SafeFile::Read(_file).value_or("") + id + "\n"); }
  void Remove(const std::string& id) const {
    std::string text;
    for (const std::string& line : Lines())
      if (line != id) text += line + "\n";
    Write(text);
  }
  void Clear() const { Write(""); }

 private:
  void Write(const std::string& text) const {
    std::filesystem::create_directories(_file.parent_path());
    SafeFile::Write(_file, text);
  }
  std::filesystem::path _file;
};

Ledger Owned() { return Ledger("owned.txt"); }
Ledger Open() { return Ledger("open.txt"); }
constexpr std::string_view kForGood = " for good";  // behind an open product that is not used up

std::string NewTransaction() { return fmt::format("{:x}", Time::UtcMicroseconds()); }

}  // namespace

StoreSdk& StoreSdk::Instance() {
  static StoreSdk& sdk = Object::Lasting(*new StoreSdk);
  return sdk;
}

const StoreSdk::Product* StoreSdk::Find(const std::string& id) {
  for (const Product& product : Assets::Load<StorePrices>("configs/purchases/StorePrices").products)
    if (product.id == id) return &product;
  return nullptr;
}

Task<std::optional<std::vector<StoreSdk::Product>>> StoreSdk::Connect(std::vector<std::string> ids) {
  co_await RealSeconds(0.3);
  if (Device::Reachability() == Reachability::None) co_return std::nullopt;
  std::vector<Product> offers;
  for (const std::string& id : ids)
    if (const Product* product = Find(id)) offers.push_back(*product);
  co_return offers;
}

TimeSpan StoreSdk::PeriodOf(const std::string& id) const {
  const Product* product = Find(id);
  return TimeSpan::FromMinutes(product ? product->periodMinutes : 0);
}

Task<> StoreSdk::Ask(std::string id, bool isUsedUp) {
  co_await Frames(2);
  const Product* product = Find(id);
  if (!product || Owned().Has(id)) {
    OnPurchased({product ? *product : Product{.id = id}, product ? Outcome::AlreadyOwned : Outcome::Failed, ""});
    co_return;
  }
  const Product offer = *product;
  const PayDialog::Answer answer = co_await PayDialog::Ask(offer.title, offer.priceText);
  if (answer == PayDialog::Answer::Later) Open().Add(isUsedUp ? id : id + std::string(kForGood));
  if (answer == PayDialog::Answer::Buy && !isUsedUp) Owned().Add(id);
  OnPurchased({offer,
               answer == PayDialog::Answer::Buy    ? Outcome::Paid
               : answer == PayDialog::Answer::Fail ? Outcome::Failed
                                                   : Outcome::Cancelled,
               NewTransaction()});
}

void StoreSdk::ReportOpenPurchases() {
  for (const std::string& line : Open().Lines()) {
    const bool isForGood = line.ends_with(kForGood);
    const std::string id = line.substr(0, line.size() - (isForGood ? kForGood.size() : 0));
    if (isForGood && !Owned().Has(id)) Owned().Add(id);
    if (const Product* product = Find(id)) OnPurchased({*product, Outcome::Paid, NewTransaction()});
    Open().Remove(line);  // the game has saved it by now
  }
}

void StoreSdk::ForgetPurchases() {
  Owned().Clear();
  Open().Clear();
}

}  // namespace game
