using VL2.Database.Map;
using DefeatStatus = VL2.Gameplay.Battle.Results.DefeatStatus;

namespace VL2.Gameplay.Modules.Mods;

/// <summary>Decides which players are defeated, who wins, and when the match ends.</summary>
public sealed class Module(Battle battle) : ModuleBase(battle)
{
    private readonly List<ModBase> mods = [];

    public override ModuleGroup group => ModuleGroup.Gameplay;

    public ref Values values => ref battle.currentState.gameMod.value;

    internal bool isFreeForAll => battle.parameters.common.mode == Mode.FFA;

    /// <summary>Seconds between the end of the match and the results.</summary>
    internal float resultsDelay => values.resultsDelay > 0 ? values.resultsDelay : battle.parameters.common.endGameTimeout;

    public override void OnLoadEnd()
    {
        foreach (var player in battle.players.players) SetPlaying(player, true);
        values.timeIndex = -1;
        mods.Add(new Conquest(this));
        if (battle.HasWinMode(ModType.Domination)) mods.Add(new Domination(this));
        if (battle.HasWinMode(ModType.KingOfTheHill)) mods.Add(new KingOfTheHill(this));
        if (battle.HasWinMode(ModType.TimeMod)) mods.Add(new TimeMod(this));
        values.isActive = battle.parameters.common.mode is Mode.FFA or Mode.COOP;
    }

    public override void AdvanceTick(float deltaTime)
    {
        if (!values.isActive) return;
        foreach (var mod in mods) mod.AdvanceTick(deltaTime);
        CheckWinners();
    }

    public bool IsPlaying(Player player) => (values.playerStates & 1 << player.index) != 0;

    /// <summary>Ends the match if at most one player or team is left.</summary>
    public void CheckWinners()
    {
        if (!values.isActive) return;
        Player? left = null;
        foreach (var player in battle.players.players)
        {
            if (!IsPlaying(player) || battle.players.InAlliance(player, left)) continue;
            if (left != null) return;
            left = player;
        }
        End(left);
    }

    /// <summary>Defeats a player regardless of the victory rules, for example because they have given up.</summary>
    public void ForceDefeat(Player player, DefeatStatus reason)
    {
        if (player == battle.players.spectator) return;
        player.Defeat(reason);
        SetDefeat(player, reason);
    }

    /// <param name="winners">The players who win, if any. For all others the match is a draw.</param>
    public void ForceDraw(params Player[] winners)
    {
        values.isActive = false;
        foreach (var player in battle.players.players)
        {
            if (winners.Contains(player)) player.Victory();
            else player.Draw();
        }
    }

    /// <summary>Ends the match with the victory of a player and their allies. With null, all players lose.</summary>
    internal void End(Player? winner)
    {
        values.isActive = false;
        foreach (var player in battle.players.players)
        {
            if (battle.players.InAlliance(player, winner)) player.Victory();
            else player.Defeat(DefeatStatus.Lose);
        }
    }

    /// <summary>Defeats a player who has lost according to the victory rules. In a match without teams, invincible players are spared.</summary>
    internal void Defeat(Player player)
    {
        if (IsPlaying(player) && !(isFreeForAll && player.values.isInvincible)) SetDefeat(player, DefeatStatus.Lose);
    }

    private void SetDefeat(Player player, DefeatStatus reason)
    {
        SetPlaying(player, false);
        CheckWinners();
        // in a match with teams, End defeats the losers when the match is decided
        if (isFreeForAll) player.Defeat(reason);
    }

    private void SetPlaying(Player player, bool isIn)
    {
        if (isIn) values.playerStates |= 1 << player.index;
        else values.playerStates &= ~(1 << player.index);
    }

    public struct Values
    {
        /// <summary>Whether the victory rules are checked. This ends when the match is decided.</summary>
        public bool isActive;

        /// <summary>One bit for each player who is still in the match.</summary>
        public int playerStates;

        /// <summary>Seconds left of a timed match.</summary>
        public float cooldown;

        /// <summary>For how many seconds the end of the match is shown; 0 for the default.</summary>
        public float resultsDelay;

        /// <summary>The index of the current phase of a timed match, which determines its speed; -1 before the first.</summary>
        public int timeIndex;
    }
}

/// <summary>One of the victory rules.</summary>
internal abstract class ModBase(Module control)
{
    protected readonly Module control = control;

    protected Battle battle => control.battle;

    protected Player[] players => battle.players.players;

    protected bool isFreeForAll => control.isFreeForAll;

    public abstract void AdvanceTick(float deltaTime);
}
