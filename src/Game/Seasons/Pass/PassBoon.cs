using Stage.Windows.Components;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop.Boons;

namespace VL2.Seasons;

/// <summary>The season's pass, once the player has it.</summary>
internal sealed class PassBoon() : Boon("villager/elder", "Resource|Pass")
{
    public override bool isRunning => player.season.hasPass;

    public override CargoTO[] brought
        => CraftManager.SumCargo(SeasonPassManager.instance.road.steps.Where((_, step) => SeasonPassManager.instance.road.IsTaken(step, withPass: true)).Select(step => step.cargoPass!));

    public override double secondsLeft => player.challenges.GetBattlePass() is { } season ? player.challenges.GetSeconds(season) : -1;

    public override void Describe(TextComponent text) => text.SetText("Season|RunningPass");
}
