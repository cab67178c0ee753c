using KX.Engine;
using Server.Tests.Battles.Played;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Managers.Multiplayer;

namespace Server.Tests.Battles.Rooms;

/// <summary>A player who goes from the room into each match and back, as the real game does.</summary>
internal sealed class RoomPlayer(GameServer game, string name)
    : RoomGuest(game, game.matches, name, TimeProvider.System.GetMonotonicTime), ILocalPlayers
{
    private MatchPreparation? preparation;
    private MatchServerLink? link;

    public Battle? battle => preparation?.battle;

    public bool isPlaying => battle is { status: Battle.Status.Started };

    public void Update()
    {
        if (preparation == null) Listen();
        else if (preparation.state != MatchPreparation.State.Started) preparation.Update(0);
        else
        {
            link!.Update();
            battle?.clock.UpdateTick();
        }
    }

    public void GiveUp() => battle!.players.localPlayers[0].Surrender();

    protected override void BeginMatch(Matching.Result match)
    {
        preparation = new(line.BeginMatch(), new(), (match, link) =>
        {
            this.link = link;
            var battle = new Battle(SeededMatch.records.Create(match, match.CreateParameters()),
                new() { clock = link.clock, server = link, localPlayers = this });
            battle.Load();
            battle.reports.onDefeat += _ => End();
            battle.reports.onVictory += _ => End();
            return battle;
        });
        preparation.Enter(match, address);
    }

    bool ILocalPlayers.IsLocalUser(long userId) => LocalGuestId.GetPerson(userId) == id;

    /// <summary>Called when the match is over for this player. Once the server has sent the rewards, they return to their room.</summary>
    private void End()
    {
        var end = link!.EndGame();
        end.Changed += () =>
        {
            if (!end.isComplete) return;
            link?.Close();
            (preparation, link) = (null, null);
        };
    }
}
