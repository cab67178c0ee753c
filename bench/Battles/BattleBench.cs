using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gallery.Scenes.Battle;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Network;
using VL2.Managers;
using VL2.Matches;

namespace Bench;

/// <summary>What a frame of a match costs while armies march: the tick, the update of the views, and the drawing.</summary>
internal static class BattleBench
{
    /// <summary>Things that are added to a battle one at a time, to measure what each of them costs.</summary>
    private static readonly MapAddition[] additions =
    [
        .. FixedWeather.names.Skip(1).Select(name => new MapAddition(name, AddWeather(name))),
        new("a passing day", AddDay),
        new("fog", setup => setup with { startParameters = setup.startParameters with { mapLight = MapLight.Night } }),
        new("tall grass", AddGrass),
        new("territories", AddTerritories),
        new("emblems", AddEmblems),
        new("skills", setup => setup, castsSkills: true),
    ];

    /// <param name="title">
    /// The title of the only addition to measure, or a number of units; null to measure armies of several sizes and all additions.
    /// </param>
    /// <param name="withLooks">Whether all heroes, soldiers and buildings have other looks than the default ones.</param>
    public static void Run(string? title, bool withLooks = false)
    {
        DatabaseManager.LoadIfNeeded();
        Localization.Load(ContentFolder.Of("texts"));
        OffscreenDisplay.ForEach(display =>
        {
            Console.WriteLine(
                $"{$"{display.title}: median and 99 % in ms",-40}{"simulation",16}{"views",16}{"drawing",16}{"whole frame",16}  bytes allocated");
            var isNumber = int.TryParse(title, out var number);
            if (title == null || isNumber)
                foreach (var units in isNumber ? [number] : new[] { 500, 2000, 4000 })
                    Print($"{units,5:n0} units", Measure(units, display, withLooks: withLooks));
            if (isNumber) return;
            var clear = Measure(500, display, withLooks: withLooks);
            foreach (var addition in additions)
                if (title == null || title == addition.title)
                    Print($"{addition.title} adds to 500 units",
                        Measure(500, display, addition, withLooks).Zip(clear, (costs, others) => costs - others));
            Console.WriteLine();
        });
    }

    private static void Print(string title, IEnumerable<StepCosts> costs)
        => Console.WriteLine($"  {title,-38}" + string.Concat(costs.Select(cost => $"{cost.median,8:0.00}{cost.slowest,8:0.00}"))
            + $"{costs.Last().bytes,7:0}");

    private static Func<BattleSetup, BattleSetup> AddWeather(string name) => setup =>
    {
        FixedWeather.Choose(name);
        return FixedWeather.ApplyTo(setup);
    };

    private static BattleSetup AddDay(BattleSetup setup)
    {
        setup.mapHeader.shadowsInfo = MarchingArmies.FindMap().shadowsInfo;
        return setup;
    }

    private static BattleSetup AddGrass(BattleSetup setup)
    {
        setup.map.environment.grass = MarchingArmies.FindMap("maps/thunder-heath").mapData!()!.environment.grass;
        return setup;
    }

    private static BattleSetup AddTerritories(BattleSetup setup)
    {
        UsersManager.instance.settings.drawTerritories = true;
        return setup;
    }

    /// <summary>Adds the emblems by which colour-blind players tell the sides apart.</summary>
    private static BattleSetup AddEmblems(BattleSetup setup)
    {
        UsersManager.instance.settings.colorblind.enabled = true;
        return setup;
    }

    private static StepCosts[] Measure(int units, OffscreenDisplay display, MapAddition? addition = null, bool withLooks = false)
    {
        UsersManager.instance.settings.drawTerritories = UsersManager.instance.settings.colorblind.enabled = false;
        var setup = MarchingArmies.CreateSetup();
        if (addition != null) setup = addition.addTo(setup);
        if (withLooks) SkinScenes.Dress(setup);
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        var shown = new ShownStage(display, pictures);
        var screen = WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(new(pictures, setup)))!;
        var armies = MarchingArmies.SetOut(units, screen.gameplay.battle, Show);
        armies.castsSkills = addition is { castsSkills: true };

        return
        [
            StepCosts.Of(Simulate, () => { Show(); Draw(); }),
            StepCosts.Of(Show, () => { Draw(); Simulate(); }),
            StepCosts.Of(Draw, () => { Simulate(); Show(); }),
            StepCosts.Of(() => { Simulate(); Show(); Draw(); }),
        ];

        // simulates the next tick in advance, so that Show() doesn't do it
        void Simulate()
        {
            armies.GiveOrders();
            armies.battle.AdvanceTick();
        }

        void Show()
        {
            shown.loop.Step(Module.ONE_TICK_TIME);
            shown.loop.End();
        }

        void Draw() => shown.Draw();
    }

    private sealed record MapAddition(string title, Func<BattleSetup, BattleSetup> addTo, bool castsSkills = false);
}
