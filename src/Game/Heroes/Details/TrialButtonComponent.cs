using KX.Engine;
using Stage.Drawing;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers;

namespace VL2.Heroes;

/// <summary>Lets players try a hero at once.</summary>
internal sealed class TrialButtonComponent : ButtonComponent
{
    public TrialButtonComponent(Pictures pictures)
    {
        SetText("Hero|Try");
        SetIcon("icon/sword");
        SetCallback(() => Training.Begin(pictures, hero!));
    }

    public HeroInfo? hero { get; set; }
}

/// <summary>
/// Begins a practice battle with any hero, also with those who haven't joined the player yet. It is the usual one on this machine, against an easy
/// opponent.
/// </summary>
public static class Training
{
    public static void Begin(Pictures pictures, HeroInfo hero)
    {
        var map = DatabaseManager.instance.matches.FindMap(hero.trainingMapId)!;
        var parameters = new FreeDeck(hero).ToParameters(map);
        parameters.aiComplexity = AIComplexity.Easy;
        var match = OwnSeat.Take(map, GlobalRandom.Range(1, int.MaxValue), parameters, new() { id = PeopleHere.UserId });
        MatchDoor.Enter(pictures, MatchMaker.Create(map, match, parameters));
    }
}
