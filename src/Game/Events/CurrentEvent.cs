using KX;
using KX.Content;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Events;

/// <summary>An event as the server has described it last: what it is, and how far the player is there. Whoever shows one looks it up again after each change.</summary>
public sealed record CurrentEvent(ChallengeItemTO rules, ChallengesTO.ChallengeTO progress)
{
    public int number => rules.id;
    public LocalizationKey title => $"Event|{rules.name}";

    /// <summary>What is special about it, in a sentence, and when it is over a last word.</summary>
    public LocalizationKey idea => $"Event|{rules.name}{(phase == ChallengePhase.Finished ? "End" : "Idea")}";
    public PictureId picture => rules.picture;
    public Color color => Color.Parse(rules.color!);
    public ChallengePhase phase => (ChallengePhase)progress.phase;

    /// <summary>Without steps if the event has none.</summary>
    public PassRoad road => new(rules, progress.points, progress.hasPass, progress.freeTaken, progress.passTaken);

    /// <summary>How many things the player can take there.</summary>
    public int countReady => EventPage.all.Where(page => page.Suits(this)).Sum(page => page.CountReady(this));

    /// <summary>Until it begins, ends, or goes for good.</summary>
    public double secondsLeft => SocialUtils.player.challenges.GetSeconds(progress);
}
