#!/usr/bin/env python3
"""What players own after weeks and months, so that there is always something worth playing for: tools/months.py [PLAYERS]

Reads prices, rewards and lists of skins from the assets, and lets simulated players play every day and buy the cheapest
thing they can pay. A level of the story pays what its file says; how many are played a day, how many of them are won, and
what the arena brings, is an estimate, measured by tools/fights.sh and tools/levels.sh."""
import json
import os
import random
import re
import statistics
import sys

ASSETS = os.path.join(os.path.dirname(__file__), "..", "assets")
DAYS = (7, 14, 28, 42, 56, 84)
KINDS = ("characters", "weapons")
# Story levels and arena fights a day, and how many of the fights are won.
HABITS = {"20 minutes a day": (7, 5, 0.55), "45 minutes a day": (16, 12, 0.65), "10 minutes a day": (4, 3, 0.4)}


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
ROLL = {"characters": "RandomCharacter", "weapons": "RandomWeapon"}
ROLL = {kind: load(f"configs/spends/{name}")["increaseDeltaValue"] for kind, name in ROLL.items()}
BARS = [part for kind in KINDS for part in bar(kind)]
WINS_A_SKIN = load("configs/skins/Progress")["ProgressForAdd"]
CHESTS = load("configs/ChestRoomSettings")
EVENT = load("configs/StealthModeConfig")["configs"][0]["barInfo"]["stageInfos"]
MISSIONS = load("configs/DailyMissions")
FOR_EACH = {way["levelType"]: way.get("rewardAmount", 0) for way in load("Prefabs/GameContainer")["LocalGameContainer"]["winFinishInfos"]}
COIN = load("Prefabs/pickups/Coin")["MainCurrencyTrigger"]["reward"][1]
STORY = [pays(info) for location in load("configs/Levels")["locationInfos"] for info in location["levelInfos"]]


class Player:
    def __init__(self, habit, chance):
        self.levels_a_day, self.fights_a_day, self.won_fights = habit
        self.chance = chance
        self.have = {"rewards/Coins": 100, "rewards/Premium": 5, "rewards/Keys": 0}
        self.skins = {load(f"configs/skins/{kind}")["DefaultSkins"][0] for kind in KINDS}
        self.cards = {card["idleType"]: 1 for card in CARDS}
        self.rolls = dict.fromkeys(KINDS, 0)
        self.wins = 0
        self.won_levels = 0
        self.done = None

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

    def win(self):
        if left := next(filter(None, map(self.missing, BARS)), None):
            self.wins += 1
            if self.wins % WINS_A_SKIN == 0:
                self.get(self.chance.choice(left))
        if self.have["rewards/Keys"] < 3:
            return
        self.have["rewards/Keys"] -= 3
        is_best_found = self.chance.random() < 0.5
        for _ in range(3 - is_best_found):
            self.get(*self.chance.choice(CHESTS["DefaultRewards"]))
        if is_best_found:
            left = self.missing(CHESTS["PriorityRewards"])
            self.get(*([self.chance.choice(left)] if left else self.chance.choice(CHESTS["InfinityRewards"])))

    def buy(self):
        """Until he cannot pay. False when nothing is left to buy."""
        while True:
            for skin, price in GEMS.items():
                if price and skin not in self.skins and price <= self.have["rewards/Premium"]:
                    self.have["rewards/Premium"] -= price
                    self.get(skin)
            wishes = [(card["startPrice"] + card["priceChangeValue"] * (level - 1), card["idleType"])
                      for card in CARDS if (level := self.cards[card["idleType"]]) < card["maxLevel"]]
            wishes += [(ROLL[kind] * (self.rolls[kind] + 1), kind) for kind in KINDS if self.missing(SKINS[kind])]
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
                self.cards[wish] += 1

    def play(self, day):
        if self.cards["Moneys"] > 1:
            per_hour = INCOME["startModificator"] + INCOME["modificatorChangeValue"] * (self.cards["Moneys"] - 1)
            self.get("rewards/Coins", int(per_hour) * 22)
        for _ in range(self.levels_a_day):
            if self.chance.random() < 0.93:
                coins, keys = STORY[self.won_levels % len(STORY)]
                self.won_levels += 1
                self.get("rewards/Coins", coins)
                self.get("rewards/Keys", keys)
                self.win()
            self.buy()
        for _ in range(self.fights_a_day):
            self.get("rewards/Coins", self.chance.choice((0, 5, 10, 15)))
            self.get("rewards/Keys", self.chance.random() < 0.14)
            if self.chance.random() < self.won_fights:
                self.get("rewards/Coins", 60)
                self.win()
            self.buy()
        self.get("rewards/Coins", 50)  # the day of the calendar
        self.get("rewards/Keys", day % 2)
        day_of_event = (day - 2) % 7  # one boss a day, two on the first
        if day > 1 and day_of_event < 5:
            self.get("rewards/Coins", 160 if day_of_event == 0 else 80)
            for stage in EVENT:
                if stage["winLevelsCount"] in ((1, 2) if day_of_event == 0 else (day_of_event + 2,)):
                    for reward in stage["rewards"]:
                        self.get(*reward)
        for mission in MISSIONS["missions"] + [{**MISSIONS["lastDayMission"], "dayNumber": 30}]:
            if (day - 1) % 30 + 1 == mission["dayNumber"]:
                for reward in mission["rewards"]:
                    self.get(*reward)
        if not self.buy() and not self.done:
            self.done = day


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
        done = [player.done for player in players if player.done]
        print(f"{len(done)} of {count} have everything" + (f", half of them by day {statistics.median(done):.0f}" if done else "") + "\n")


if __name__ == "__main__":
    main()
