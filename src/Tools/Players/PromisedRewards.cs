using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Tools.Players;

/// <summary>
/// The rewards that the game shows to the player in advance, such as those on roads and in chests. <see cref="Player.Take"/> compares them with what
/// the player really gets.
/// </summary>
internal sealed class PromisedRewards(Player player)
{
    private readonly Lazy<HeroResponseTO> heroes = new(() => player.Call(Calls.Heroes.GetAll));
    private readonly Lazy<TrophyRoadSeasonRewardsTrackTO> road = new(() => player.Call(Calls.Leagues.GetRoad));
    private readonly Lazy<CampaignSeasonDataTO> campaigns = new(() => player.Call(Calls.Campaign.GetSeasons));
    private readonly Lazy<PassiveSkillsTO> trees = new(() => player.Call(Calls.Skills.GetTree));
    private readonly Lazy<ChestsConfigTO> chests = new(() => player.Call(Calls.Rewards.GetChests));

    private (int version, SurplusTO surplus) known = (-1, new());

    private Person person => player.person;

    public CargoTO[] OfRating() => Show(from step in road.Value.seasonRewards!.Index()
                                        where person.season.bestRating >= step.Item.rating && !person.season.roadTaken.Contains(step.Index)
                                        let reward = step.Item.reward!
                                        let isAgain = reward.alternateItems is [_, ..] && person.borders.Contains(reward.items![0].border!.id)
                                        select (isAgain ? reward.alternateItems : reward.items)![0]);

    /// <param name="rank">The rank whose free rewards to return; 0 for all ranks, including the rewards of the hero's passes.</param>
    public CargoTO[] OfHero(OwnedHero hero, int rank = 0)
    {
        var ranks = heroes.Value.heroes!.First(line => line.clientId == hero.clientId).trophyRoad!.ranks!;
        return Show(from part in ranks.Index()
                    let number = part.Index + 1
                    where rank == 0 || rank == number
                    from step in part.Item.steps!.Index()
                    where hero.roadPoints >= step.Item.points
                    let place = HeroRoad.GetNumber(number, step.Index)
                    from withPass in new[] { false, true }
                    where withPass ? rank == 0 && hero.passes.Contains(number) && !hero.passTaken.Contains(place) : !hero.roadTaken.Contains(place)
                    from reward in step.Item.GetSide(withPass)
                    select reward);
    }

    public CargoTO[] OfCampaign(int number)
    {
        var (land, progress) = (campaigns.Value.seasons!.First(land => land.id == number), person.campaign);
        var medals = Conquest.GetAll(player.CreateContext()).First(conquest => conquest.number == number).medals;
        return Show([.. Find(land.rewards!, progress.opened.GetValueOrDefault(number, [])),
            .. progress.treasures.TryGetValue(number, out var taken) ? Find(land.paidRewards!, taken) : []]);

        IEnumerable<CargoTO> Find(CampaignSeasonDataTO.RewardTO[] rewards, HashSet<int> taken)
            => rewards.Where((reward, step) => medals >= reward.stars && !taken.Contains(step)).SelectMany(reward => reward.things);
    }

    /// <summary>The rewards that the player gets at once when buying a campaign's treasure.</summary>
    public CargoTO[] OfTreasure(Conquest conquest) => Show(campaigns.Value.seasons!.First(land => land.id == conquest.number).paidRewards!
        .Where(reward => conquest.medals >= reward.stars).SelectMany(reward => reward.things));

    public CargoTO[] OfTier(int tier)
        => Show(trees.Value.generalSkillTree!.graphs!.Where(graph => graph.tier == tier).SelectMany(graph => graph.rewards));

    /// <summary>The reward for raising a card to its next level.</summary>
    public CargoTO[] OfCardLevel(OwnedCard card) => Show([GiftKinds.Make(Currency.Runes, card.GetLevels(player.economy).First().runes)]);

    /// <summary>The rewards that the player can take now on the road of a season or an event.</summary>
    public static CargoTO[] OfSteps(ChallengeItemTO road, int points)
    {
        var (reached, left) = (road.steps!.Where(step => points >= step.points).ToArray(), road.postStepCargoTaken);
        return
        [
            .. reached.Where(step => !step.cargoFreeTaken).SelectMany(step => step.free),
            .. reached.Where(step => road.havePass && !step.cargoPassTaken).SelectMany(step => step.pass),
            .. left.cargoFreeRemainCount > 0 ? road.postStepReward!.free : [],
            .. road.havePass && left.cargoPassRemainCount > 0 ? road.postStepReward!.pass : [],
        ];
    }

    /// <summary>Replaces chests by their guaranteed content, because taking a reward also opens its chests.</summary>
    public CargoTO[] Open(IEnumerable<CargoTO?> rewards)
        => [.. rewards.OfType<CargoTO>().SelectMany(reward => reward.chest == null ? [reward] : OfChest(reward.chest.id))];

    /// <summary>The cards, souls, runes, glyphs and shards that a chest always contains.</summary>
    private CargoTO[] OfChest(int kind)
    {
        var league = person.GetLeague(player.economy.ratings);
        var chest = chests.Value.chestConfigs!.First(chest => chest.clientId == kind && chest.league == league);
        return Show(
        [
            GiftKinds.Make(GiftType.Card, 0, chest.cards!.min), GiftKinds.Make(GiftType.Soul, 0, chest.souls!.min),
            GiftKinds.Make(Currency.Runes, chest.runes!.min), GiftKinds.Make(GiftType.Glyph, 0, chest.glyphs!.min),
            .. chest.shards!.Select((shards, rarity) => GiftKinds.Make(GiftType.ArtifactShard, rarity, shards.min)),
        ]);
    }

    /// <summary>Puts gold in place of rewards that the player can't use, as the game does.</summary>
    private CargoTO[] Show(IEnumerable<CargoTO?> rewards)
    {
        var all = rewards.OfType<CargoTO>().ToArray();
        if (all.Length == 0) return all;
        if (known.version != person.version)
            known = (person.version, player.Call(Calls.Profile.Get, new ProfileRequestTO { updateMask = (long)ProfileRequestMask.Surplus }).surplus!);
        return [.. all.Where(reward => GiftKinds.CountPieces(reward) > 0).Select(reward => known.surplus.Replace(reward))];
    }
}
