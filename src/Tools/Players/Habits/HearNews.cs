using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Hears what has happened by itself, as the game does at its start. The server tells it once, but for a season's end.</summary>
internal sealed class HearNews : Habit
{
    private const ProfileRequestMask News = ProfileRequestMask.Drops | ProfileRequestMask.LevelUps | ProfileRequestMask.SeasonCompletion;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        var news = player.Call(Calls.Profile.Get, new ProfileRequestTO { updateMask = (long)News });
        if (news.seasonCompletion is { } end) player.Do(Calls.Events.TakeRestOfSeason, new TakeChallengeAllCargoTO { challengeId = end.season });
    }
}
