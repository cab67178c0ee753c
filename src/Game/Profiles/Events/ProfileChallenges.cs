using KX;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO.HeroChallengesTO;
using static VL2.ServerApi.ChallengesTO;

namespace VL2.Profiles;

/// <summary>The season and the events of a player. The same event can be listed twice, because each of its occurrences has its own entry.</summary>
public sealed class ProfileChallenges : ProfileSection<ChallengesTO>, ISetInfo<ChallengeItemTO[]>
{
    private Countdown parts = new();

    /// <summary>The player's progress in each season or event.</summary>
    public ChallengeTO[] items => data.items ?? [];

    /// <summary>The details of the visible events: their tasks, rewards and goods.</summary>
    public ChallengeItemTO[] events { get; internal set; } = [];

    /// <summary>How many quests of events have a reward to take.</summary>
    public int readyQuests => events.SelectMany(item => item.quests ?? []).Count(quest => !quest.rewarded && quest.progress >= quest.maxProgress);

    protected override IEnumerable<double> times => items.SelectMany(challenge => new double[] { challenge.sec, challenge.lockedSecs });

    bool ISetInfo<ChallengeItemTO[]>.SetInfo(ChallengeItemTO[] info)
    {
        var hasChanged = DeepComparison.HasChanged(events, info);
        events = info;
        parts = new(events.SelectMany(GetTrials).Select(trial => (double)trial.secs)
            .Concat(events.SelectMany(GetGoods).Select(goods => (double)goods.endSeconds)));
        return hasChanged;
    }

    public ChallengeTO? GetById(int id) => Array.Find(items, challenge => challenge.id == id);

    public ChallengeTO? GetById(int id, ChallengePhase phase)
        => Array.Find(items, challenge => challenge.id == id && challenge.phase == (int)phase);

    public ChallengeTO? GetBattlePass() => GetById(ChallengesTO.BattlePass, ChallengePhase.Active);

    /// <summary>The rewards for buying passes. Each purchase brings the next reward in this list. The last reward repeats.</summary>
    public ChallengeStrikeTO.StrikeRewardTO[] passGifts => data.strike?.rewards ?? [];

    /// <summary>The reward for buying the next pass.</summary>
    public CargoTO? passGift => (Array.Find(passGifts, gift => !gift.isCollected) ?? passGifts.LastOrDefault())?.cargoes?.FirstOrDefault();

    /// <summary>
    /// Returns the seconds until the next phase of a season or event. The argument may come from an older answer, because components aren't notified
    /// when only the countdown has changed.
    /// </summary>
    public long GetSeconds(ChallengeTO challenge)
        => GetSeconds(Array.Find(items, item => (item.id, item.seasonId) == (challenge.id, challenge.seasonId))?.sec ?? 0);

    /// <summary>Returns the seconds until a hero can start a trial in an event.</summary>
    public long GetSeconds(int number, int hero)
        => parts.GetSeconds(events.Where(item => item.id == number).SelectMany(GetTrials).FirstOrDefault(trial => trial.heroId == hero)?.secs ?? 0);

    /// <summary>Returns the seconds until an event restocks an item.</summary>
    public long GetSeconds(ProductTO goods)
        => parts.GetSeconds(events.SelectMany(GetGoods).FirstOrDefault(other => other.id == goods.id)?.endSeconds ?? 0);

    /// <summary>Whether the player hasn't looked at this occurrence of an event yet.</summary>
    public static bool IsNewSeason(ChallengeTO challenge, BinDataRaw memory)
        => memory.Get(GetSeasonKey(challenge)) != challenge.seasonId;

    public static void SetSeasonWatched(ChallengeTO challenge, BinDataRaw memory)
        => memory.Set(GetSeasonKey(challenge), challenge.seasonId);

    public override bool UpdateTick(float deltaTime) => base.UpdateTick(deltaTime) | parts.Tick(deltaTime);

    private static HeroChallengeTO[] GetTrials(ChallengeItemTO item) => item.heroChallenges?.items ?? [];

    private static ProductTO[] GetGoods(ChallengeItemTO item) => item.goods ?? [];

    private static string GetSeasonKey(ChallengeTO challenge) => $"BattlePass.Season.Watch.{challenge.clientId}";
}
