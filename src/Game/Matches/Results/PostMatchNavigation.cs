using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Campaign;
using VL2.Events;
using VL2.Events.Battles;
using VL2.Gameplay;
using VL2.Gameplay.Summary;
using VL2.Library;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using static VL2.Gameplay.Battle.Results;
using Result = VL2.Matches.CompletedMatchScreen.Result;

namespace VL2.Matches;

/// <summary>Carries out the player's choice in the end window of a match.</summary>
/// <param name="campaign">The end of a battle of the campaign; null for all other matches.</param>
/// <param name="answers">The server's answers about the match; null if the match wasn't reported to the server.</param>
internal sealed class PostMatchNavigation(GameplayScreen screen, PlayedMatch match, CampaignEnd? campaign, MatchEndResponse? answers)
{
    private readonly Battle battle = screen.gameplay.battle;
    private readonly Pictures pictures = screen.gameplay.pictures;

    /// <summary>The event to which the battle belonged; null for other matches.</summary>
    private readonly CurrentEvent? feast = CurrentEvent.Find(screen.gameplay.battle.setup.matchingResult.conditions);

    /// <summary>
    /// Whether the event's page is shown before the next battle. There the player chooses the hero for a trial, or sees that they have fought all of
    /// today's tournament battles.
    /// </summary>
    private bool isForPage => feast?.rules is { heroChallenges: not null }
        || feast?.rules.dailyTournament is { } today && today.scores!.Length >= today.battles;

    /// <summary>Whether another hero would earn more in the event's next battle, after the current hero has won.</summary>
    private bool isOthersTurn => feast != null && match.outcome == LocalStatus.Victory && new EventHeroes(feast).isOthersTurn;

    /// <summary>The id of the friend who was the player's ally; 0 if there was none. Before the next match, both have to be ready again.</summary>
    private long friend => battle.setup.matchingResult.matcher == (int)BattleType.Unranked2x2
        && Array.Find(match.players, match.IsAlly) is { userId: > 0 and var ally } && FriendsManager.Find(ally) is { isFriend: true } ? ally : 0;

    public void Go(Result choice)
    {
        var isRematch = choice == Result.Rematch;
        if (battle.setup.matchingResult.isAmongFriends) ReturnToRoom(isRematch);
        else if (choice == Result.Help) screen.Restart(campaign!.battle.PrepareWithHelp);
        else if (isRematch && campaign?.lowered is { } lower)
            screen.Restart(setup => (campaign.battle with { complexity = lower }).Repeat(setup, isWon: false));
        else if (isRematch && (answers == null || campaign != null)) screen.Restart();
        else if (isRematch && answers!.isComplete && !isForPage && !isOthersTurn && friend == 0) SearchFromHere();
        else
        {
            screen.QuitToMenu();
            ContinueFromMenu(choice);
        }
    }

    private void ReturnToRoom(bool again)
    {
        if (again) WindowSystem.Find<CustomRoomScreen>()?.PlayAgain();
        screen.QuitToMenu();
    }

    private void ContinueFromMenu(Result choice)
    {
        switch (choice)
        {
            case Result.Rematch when isForPage:
                CustomEventScreen.Open(feast!.number, goesOn: true);
                break;
            case Result.Rematch when isOthersTurn:
                WindowSystem.Show<ChallengeChooseHeroScreen>(page => page.OnParametersPass(feast!.number));
                break;
            case Result.Rematch when friend is not 0 and var ally:
                Match2x2PopupScreen.Invite(pictures, ally, again: true);
                break;
            case Result.Rematch:
                Search();
                break;
            case Result.Easier:
                screen.Hide(() => ShowMap(battle.setup.matchingParameters.aiComplexity - 1));
                break;
            case Result.NextMap when battle.mapHeader.isOnlyLesson:
                screen.Hide(() => ArticleLessons.Begin(pictures, ArticleLessons.FindNext(battle.mapHeader)!));
                break;
            case Result.NextMap when FreePlayMaps.FindNext(battle.setup.matchingParameters.aiComplexity) is { } map:
                // The page opens only after the match is hidden, because it sets its own player colours, which would change those of the match, too.
                screen.Hide(() => WindowSystem.Show<MapScreen>(page => page.OnParametersPass(pictures, map)));
                break;
        }
    }

    private void ShowMap(AIComplexity complexity)
    {
        if (campaign?.battle is { } place)
            WindowSystem.Show<CampaignMapInfoScreen>(page => page.OnParametersPass(pictures, place.campaign, place.index, complexity));
        else WindowSystem.Show<MapScreen>(page => page.OnParametersPass(pictures, battle.mapHeader, complexity));
    }

    /// <summary>
    /// Searches for opponents without opening the menu. The old battlefield stays visible until the window of the search covers it.
    /// </summary>
    private void SearchFromHere()
    {
        screen.CloseWindowsAbove();
        Search(covers: true);
        Coroutines.RunWaitSeconds(() => screen.Hide(), 2 * Theme.showTime);
    }

    private void Search(bool covers = false) => OnlinePlay.Search(pictures, MatchRequests.PrepareAgain(battle.setup.matchingResult), covers);
}
