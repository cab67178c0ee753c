using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Reads and confirms the news about rewards and ended seasons.</summary>
internal sealed class ConfirmNews : Habit
{
    private const ProfileRequestMask News = ProfileRequestMask.Drops | ProfileRequestMask.LevelUps | ProfileRequestMask.SeasonCompletion;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        var news = player.Call(Calls.Profile.Get, new ProfileRequestTO { updateMask = (long)News });
        int[] seen = [.. news.drops!.Concat<OwnNewsTO>(news.levelUps!).Select(piece => piece.newsId)];
        if (seen.Length > 0) player.Do(Calls.Rewards.ConfirmNews, new SeenNewsTO { ids = seen });
        if (news.seasonCompletion is not { } end) return;
        var credited = end.cargoes!.Where(cargo => cargo.currency.clientId == (int)Currency.Gold).Sum(cargo => cargo.currency.count);
        var gold = end.goldForParticipation + credited;
        player.seasonEnds.Add((end.season, (float)gold / player.economy.heroes.GetNextPrice(player.person), end.place, end.rating));
        player.Do(Calls.Events.TakeRestOfSeason, new TakeChallengeAllCargoTO { challengeId = end.season });
    }
}
