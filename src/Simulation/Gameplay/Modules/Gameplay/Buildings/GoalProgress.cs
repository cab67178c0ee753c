namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The progress that a player makes by holding a building with a special role, such as the throne.</summary>
public sealed class GoalProgress : PointInfo.Module
{
    /// <summary>The remaining score at which the owner hears that victory is near.</summary>
    private const float LastStretch = 100;

    public GoalProgress(PointInfo point) : base(point) => ResetTimer();

    public ref Values values => ref point.state.goalValues;

    public override void OnOwnerChanged(Player oldOwner, Player newOwner) => ResetTimer();

    public override void AdvanceTick(float deltaTime)
    {
        if (point.owner == battle.players.neutral) return;
        if (point.modeType == PointInfo.Type.Domination && values.dominationTimer > 0) values.dominationTimer -= deltaTime;
        if (point.modeType == PointInfo.Type.KingOfTheHill) UpdateKingOfTheHillScore(deltaTime);
    }

    private void ResetTimer() => values.dominationTimer = battle.parameters.common.dominationTimeout;

    /// <summary>Counts down the score of the throne's owner and their allies, who win at 0.</summary>
    private void UpdateKingOfTheHillScore(float deltaTime)
    {
        var owner = point.owner;
        if (!battle.multiscreen.IsPointInsideScreen(owner, point)) return;
        var delta = owner.customRules.buildings.GetKingOfTheHillDelta(battle.parameters.common.kingOfTheHillScoreVelocity * deltaTime);
        var score = owner.kingOfTheHillScore;
        var next = MathF.Max(score - delta, 0);
        if (score > LastStretch && next <= LastStretch) battle.view.PlaySound(battle.map.audio.kingOfTheHill100Points, owner);
        foreach (var player in battle.players.players)
            if (battle.players.InAlliance(player, owner)) player.kingOfTheHillScore = next;
    }

    public struct Values
    {
        /// <summary>Seconds until a captured beacon counts for its owner.</summary>
        public float dominationTimer;
    }
}
