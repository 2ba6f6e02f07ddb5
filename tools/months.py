#!/usr/bin/env python3
"""What players own after weeks and months, so that there is always something worth playing for: tools/months.py [PLAYERS]

Reads prices, rewards and lists of skins from the assets, and lets simulated players play every day, buy the cheapest thing
they can pay and take what videos bring, all but a fuller bar. A level of the story pays what its file says; how many are
played a day, how many of them are won, and what the arena brings, was measured by playing."""
import json
import os
import random
import re
import statistics
import sys

ASSETS = os.path.join(os.path.dirname(__file__), "..", "assets")
DAYS = (1, 2, 3, 7, 14, 21, 28, 35, 42, 49, 56, 70, 84)
KINDS = ("characters", "weapons")
# Story levels, arena fights and stealth bosses a day, how many of the fights are won, how often the game is started, and
# whether videos are watched.
HABITS = {
    "15 minutes a day": (16, 8, 1, 0.55, 1, True),
    "15 minutes a day without videos": (16, 8, 1, 0.55, 1, False),
    "10 minutes a day": (10, 5, 1, 0.4, 1, True),
    "45 minutes a day": (45, 22, 3, 0.65, 2, True),
}


def load(path):
    with open(f"{ASSETS}/{path}.json", encoding="utf-8") as file:
        return json.loads(re.sub(r"^\s*//.*$", "", file.read(), flags=re.M))


def skins(kind):
    return [f"skins/{kind}/{file[:-5]}" for file in sorted(os.listdir(f"{ASSETS}/skins/{kind}"))]


def bar(kind):
    config = next(ext for ext in load(f"configs/skins/{kind}")["ConfigExts"] if "Progress" in ext["class"])
    return config["FirstPriorityProgressSkins"], config["AvailableProgressSkins"]


def is_boss(character):
    """Bosses bring no coins of their own: their level pays more for everybody else."""
    identity = load(character).get("Character", {}).get("id") or load(character).get("template")
    return identity.endswith("/Boss") if identity.startswith("configs/ids/") else is_boss(identity)


def pays(info):
    """What a win brings: for each who is knocked out, for the chest, and half of the coins that lie about; and the keys."""
    level = load(info["levelTemplateAsset"])
    everybody = [child["template"] for child in level["children"] if child.get("template", "").startswith("Prefabs/opponents/")]
    letters = "".join(row for child in level["children"] if "LevelMap" in child for row in child["LevelMap"]["rows"])
    chest = load(level["template"]).get("LevelBonus", {}).get("bonusReward", 0)
    return (FOR_EACH[info.get("type", "Normal")] * sum(not is_boss(one) for one in everybody) + chest + letters.count("$") * COIN // 2,
            letters.count("&"))


CARDS = load("configs/idle/IdleConfig")["idleCardConfigs"]
INCOME = next(card for card in CARDS if card["idleType"] == "Moneys")
SKINS = {kind: skins(kind) for kind in KINDS}
GEMS = {skin: load(skin).get("purchaseSpendInfo", {}).get("Value") for kind in KINDS for skin in SKINS[kind]}
# Those that a few videos or a look at a page bring.
GIVEN = [skin for skin in GEMS if any(ext["class"] in ("AdSkinGetConfigExt", "SocialGetSkinConfigExt") for ext in load(skin).get("configExts", []))]
ROLLS = {"characters": "RandomCharacter", "weapons": "RandomWeapon"}
ROLLS = {kind: load(f"configs/spends/{name}") for kind, name in ROLLS.items()}
BARS = [part for kind in KINDS for part in bar(kind)]
WINS_A_SKIN = -(-100 // load("configs/skins/Progress")["ProgressForAdd"])
CHESTS = load("configs/ChestRoomSettings")
SHOP_COINS = next(part for part in load("configs/shop/Characters")["elements"] if part["class"] == "GetMoneyInfo")
EVENT = load("configs/StealthModeConfig")["configs"][0]
MISSIONS = load("configs/DailyMissions")
FOR_EACH = {way["levelType"]: way.get("rewardAmount", 0) for way in load("Prefabs/GameContainer")["LocalGameContainer"]["winFinishInfos"]}
COIN = load("Prefabs/pickups/Coin")["MainCurrencyTrigger"]["reward"][1]
STORY = [pays(info) for location in load("configs/Levels")["locationInfos"] for info in location["levelInfos"]]


class Player:
    def __init__(self, habit, chance):
        self.levels_a_day, self.fights_a_day, self.bosses_a_day, self.won_fights, self.starts, self.watches = habit
        self.chance = chance
        self.have = {"rewards/Coins": 100, "rewards/Premium": 5, "rewards/Keys": 0}
        self.skins = {load(f"configs/skins/{kind}")["DefaultSkins"][0] for kind in KINDS} | set(GIVEN)
        self.cards = {card["idleType"]: 1 for card in CARDS}
        self.last_card = CARDS[0]["idleType"]
        self.rolls = dict.fromkeys(KINDS, 0)
        self.wins = self.wins_since_offer = self.won_levels = self.beaten_bosses = 0
        self.next_event = 1
        self.dressed = self.done = None  # the days on which all skins were there, and everything
        if self.watches:
            coins, amount = SHOP_COINS["Reward"]
            self.get(coins, amount * SHOP_COINS["AvailableCollectsCount"])

    def missing(self, skins):
        return [skin for skin in skins if skin not in self.skins]

    def get(self, reward, amount=1):
        if reward.startswith("skins/"):
            self.skins.add(reward)
        elif reward.startswith("rewards/Daily"):
            gifts = load(reward)
            left = self.missing(skin for skin, _ in gifts["rewards"])
            self.get(*([self.chance.choice(left)] if left else gifts["defaultReward"]))
        else:
            self.have[reward] = self.have.get(reward, 0) + amount

    def win(self, coins, times_for_video):
        """The result screen: a skin each so many wins, else each third time more coins for a video; then the chests."""
        left = next(filter(None, map(self.missing, BARS)), None)
        self.wins += bool(left)
        if left and self.wins % WINS_A_SKIN == 0:
            self.get(self.chance.choice(left))
        else:
            self.wins_since_offer = (self.wins_since_offer + 1) % 3
            if self.watches and self.wins_since_offer == 0:
                coins *= times_for_video
        self.get("rewards/Coins", coins)
        if self.have["rewards/Keys"] < 3:
            return
        self.have["rewards/Keys"] -= 3
        is_best_found = self.watches or self.chance.random() < 0.5
        for _ in range((9 if self.watches else 3) - is_best_found):
            self.get(*self.chance.choice(CHESTS["DefaultRewards"]))
        if is_best_found:
            left = self.missing(CHESTS["PriorityRewards"])
            self.get(*([self.chance.choice(left)] if left else self.chance.choice(CHESTS["InfinityRewards"])))

    def unfinished(self):
        return [card for card in CARDS if self.cards[card["idleType"]] < card["maxLevel"]]

    def buy(self):
        """Until he cannot pay. False when nothing is left to buy."""
        while True:
            for skin, price in GEMS.items():
                if price and skin not in self.skins and price <= self.have["rewards/Premium"]:
                    self.have["rewards/Premium"] -= price
                    self.get(skin)
            wishes = [(card["startPrice"] + card["priceChangeValue"] * (self.cards[card["idleType"]] - 1), card["idleType"])
                      for card in self.unfinished()]
            wishes += [(roll.get("mainCurrencyValue", 0) + roll["increaseDeltaValue"] * (self.rolls[kind] + 1), kind)
                       for kind, roll in ROLLS.items() if self.missing(SKINS[kind])]
            if not wishes:
                return False
            price, wish = min(wishes)
            if price > self.have["rewards/Coins"]:
                return True
            self.have["rewards/Coins"] -= price
            if wish in KINDS:
                self.rolls[wish] += 1
                self.get(self.chance.choice(self.missing(SKINS[wish])))
            else:
                self.raise_card(wish)

    def raise_card(self, card):
        self.cards[card] += 1
        self.last_card = card

    def raise_for_video(self):
        """The card that was raised last, when all are too dear."""
        if left := [card["idleType"] for card in self.unfinished()]:
            self.raise_card(self.last_card if self.last_card in left else left[0])

    def play(self, day):
        if self.cards["Moneys"] > 1:
            per_hour = INCOME["startModificator"] + INCOME["modificatorChangeValue"] * (self.cards["Moneys"] - 1)
            self.get("rewards/Coins", int(per_hour) * 23 * (3 if self.watches else 1))
        self.buy()
        for _ in range(self.starts * self.watches):
            self.raise_for_video()
        for _ in range(self.levels_a_day):
            if self.chance.random() < 0.93:
                coins, keys = STORY[self.won_levels % len(STORY)]
                self.won_levels += 1
                self.get("rewards/Keys", keys)
                self.win(coins, 2)
            self.buy()
        for _ in range(self.fights_a_day):
            self.get("rewards/Coins", self.chance.choice((0, 5, 10, 15)))
            self.get("rewards/Keys", self.chance.random() < 0.14)
            if self.chance.random() < self.won_fights:
                self.win(FOR_EACH["Arena"], 3)
            self.buy()
        self.get("rewards/Coins", 50)  # the day of the calendar
        self.get("rewards/Keys", day % 2)
        self.sneak(day)
        for mission in MISSIONS["missions"] + [{**MISSIONS["lastDayMission"], "dayNumber": 30}]:
            if (day - 1) % 30 + 1 == mission["dayNumber"]:
                for reward in mission["rewards"]:
                    self.get(*reward)
        has_all = not self.buy()
        if not self.dressed and not any(map(self.missing, SKINS.values())):
            self.dressed = day
        if not self.done and has_all:
            self.done = day

    def sneak(self, day):
        """An event ends with its last chest, and the next one begins two days later."""
        for _ in range(self.bosses_a_day if day >= self.next_event else 0):
            self.beaten_bosses += 1
            self.get("rewards/Coins", 80 * (2 if self.watches else 1))
            for stage in EVENT["barInfo"]["stageInfos"]:
                if stage["winLevelsCount"] == self.beaten_bosses:
                    for reward in stage["rewards"]:
                        self.get(*reward)
            if self.beaten_bosses == EVENT["barInfo"]["stageInfos"][-1]["winLevelsCount"]:
                self.beaten_bosses = 0
                self.next_event = day + 3
                break


def main():
    count = int(sys.argv[1]) if len(sys.argv) > 1 else 100
    names = [card["analyticsName"] for card in CARDS]
    for title, habit in HABITS.items():
        players = [Player(habit, random.Random(seed)) for seed in range(count)]
        print(f"{title}\n day  skins of {sum(map(len, SKINS.values()))}", *(f"{name:>7}" for name in names), "  coins   gems")
        for day in range(1, DAYS[-1] + 1):
            for player in players:
                player.play(day)
            if day in DAYS:
                mean = [statistics.mean(values) for values in zip(
                    *((len(p.skins), *p.cards.values(), p.have["rewards/Coins"], p.have["rewards/Premium"]) for p in players))]
                print(f"{day:4}{mean[0]:13.1f}", *(f"{value:7.1f}" for value in mean[1:-2]), *(f"{value:7.0f}" for value in mean[-2:]))
        for what, ends in (("all skins", [p.dressed for p in players]), ("everything", [p.done for p in players])):
            ends = [day for day in ends if day]
            print(f"{len(ends)} of {count} have {what}" + (f", half of them by day {statistics.median(ends):.0f}" if ends else ""))
        print()


if __name__ == "__main__":
    main()
