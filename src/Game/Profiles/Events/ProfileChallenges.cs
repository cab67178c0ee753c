using KX;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO.HeroChallengesTO;
using static VL2.ServerApi.ChallengesTO;

namespace VL2.Profiles;

/// <summary>Seasons and events that count points. One can be there twice, once ending and once coming.</summary>
public sealed class ProfileChallenges : ProfileSection<ChallengesTO>, ISetInfo<ChallengeItemTO[]>
{
    private Countdown parts = new();

    /// <summary>How far the player is in each season or event.</summary>
    public ChallengeTO[] items => data.items ?? [];

    /// <summary>What the events are that can be seen now, and all that there is to do and to get in them.</summary>
    public ChallengeItemTO[] events { get; internal set; } = [];

    /// <summary>How many quests of events have a reward that can be taken.</summary>
    public int readyQuests => events.SelectMany(item => item.quests ?? []).Count(quest => !quest.rewarded && quest.progress >= quest.maxProgress);

    protected override IEnumerable<double> times => items.SelectMany(challenge => new double[] { challenge.sec, challenge.lockedSecs });

    bool ISetInfo<ChallengeItemTO[]>.SetInfo(ChallengeItemTO[] info)
    {
        var isNews = RecordNews.IsNews(events, info);
        events = info;
        parts = new(events.SelectMany(GetTrials).Select(trial => (double)trial.secs)
            .Concat(events.SelectMany(GetGoods).Select(goods => (double)goods.endSeconds)));
        return isNews;
    }

    public ChallengeTO? GetById(int id) => Array.Find(items, challenge => challenge.id == id);

    public ChallengeTO? GetById(int id, ChallengePhase phase)
        => Array.Find(items, challenge => challenge.id == id && challenge.phase == (int)phase);

    public ChallengeTO? GetBattlePass() => GetById(ChallengesTO.BattlePass, ChallengePhase.Active);

    /// <summary>Gifts for passes: each pass that the player buys brings the next of them at once. The last one comes again and again.</summary>
    public ChallengeStrikeTO.StrikeRewardTO[] passGifts => data.strike?.rewards ?? [];

    /// <summary>The gift that the next pass brings.</summary>
    public CargoTO? passGift => (Array.Find(passGifts, gift => !gift.isCollected) ?? passGifts.LastOrDefault())?.cargoes?.FirstOrDefault();

    /// <summary>
    /// Seconds until the next phase. Whoever shows the challenge may have an older record, since times that become less are no news.
    /// </summary>
    public long GetSeconds(ChallengeTO challenge)
        => GetSeconds(Array.Find(items, item => (item.id, item.seasonId) == (challenge.id, challenge.seasonId))?.sec ?? 0);

    /// <summary>Seconds until a hero can begin in an event.</summary>
    public long GetSeconds(int number, int hero)
        => parts.GetSeconds(events.Where(item => item.id == number).SelectMany(GetTrials).FirstOrDefault(trial => trial.heroId == hero)?.secs ?? 0);

    /// <summary>Seconds until an event has more of what it sells.</summary>
    public long GetSeconds(ProductTO goods)
        => parts.GetSeconds(events.SelectMany(GetGoods).FirstOrDefault(other => other.id == goods.id)?.endSeconds ?? 0);

    /// <summary>Whether the player hasn't looked at the season yet.</summary>
    public static bool IsNewSeason(ChallengeTO challenge, BinDataRaw memory)
        => memory.Get(GetSeasonKey(challenge)) != challenge.seasonId;

    public static void SetSeasonWatched(ChallengeTO challenge, BinDataRaw memory)
        => memory.Set(GetSeasonKey(challenge), challenge.seasonId);

    public override bool UpdateTick(float deltaTime) => base.UpdateTick(deltaTime) | parts.Tick(deltaTime);

    private static HeroChallengeTO[] GetTrials(ChallengeItemTO item) => item.heroChallenges?.items ?? [];

    private static ProductTO[] GetGoods(ChallengeItemTO item) => item.goods ?? [];

    private static string GetSeasonKey(ChallengeTO challenge) => $"BattlePass.Season.Watch.{challenge.clientId}";
}
