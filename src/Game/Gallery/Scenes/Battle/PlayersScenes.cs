using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay;
using VL2.UI.Gameplay.Gameplay;
using static VL2.Gameplay.Player.GenericMoraleChangeSource;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>What a match tells of its players.</summary>
internal static class PlayersScenes
{
    /// <summary>Four players: one leads, one is frozen with fear, one is at their best, and one has given up.</summary>
    [GalleryScene("battle/players")]
    public static Node Open(Pictures pictures)
    {
        var gameplay = MatchScenes.Show(pictures, MatchScenes.Prepare("tower-isles"));
        gameplay.battle.Start();
        return new Beginning(gameplay, () =>
        {
            var players = gameplay.battle.players.players;
            gameplay.battle.gameplay.points[0].baseModule.values.value = 90;
            players[0].SetMoraleLevel(2.6f, Generic);
            players[1].SetMoraleLevel(3, Generic);
            (players[1].moraleStatus, players[2].moraleStatus) = (Player.MoraleStatus.Frozen, Player.MoraleStatus.Full);
            players[2].SetMoraleLevel(5, Generic);
            players[3].Surrender();
        });
    }

    /// <summary>Acts once, as soon as the match runs.</summary>
    private sealed class Beginning(GameplayComponent gameplay, Action act) : Node
    {
        private bool isOver;

        protected override void Update(float elapsed)
        {
            if (isOver || gameplay.battle.tick == 0) return;
            isOver = true;
            act();
        }
    }
}
