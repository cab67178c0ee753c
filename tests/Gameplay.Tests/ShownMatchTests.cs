using Game.Tests;
using Maps.Tests;
using Server.Tests.Battles.Played;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;
using VL2.Matches;

namespace Gameplay.Tests;

/// <summary>
/// Runs two clients of one match side by side. One shows the match to the second player, who aims all the time. It receives many commands late, so it
/// shows things that never happened, and rolls them back. The other one belongs to the first player, and shows nothing.
/// </summary>
public class ShownMatchTests
{
    private const float TickTime = 0.033f;
    private const int Ticks = 900;

    /// <summary>The limit if some cards haven't been played yet after <see cref="Ticks"/>.</summary>
    private const int MaxTicks = 3600;

    private readonly Driver driver = new(640, 360);
    private readonly Line line = new();

    [Theory]
    [MemberData(nameof(TestDecks.all), MemberType = typeof(TestDecks))]
    public void MatchStateIsTheSameWithAndWithoutDisplay(string deck)
    {
        var pictures = GameContent.Load();
        var hidden = new Battle(Prepare(deck), new() { clock = new LocalBattleClock(), server = line });
        var gameplay = WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(new(pictures, Prepare(deck))))!.gameplay;
        hidden.Load();
        driver.Settle();
        foreach (var battle in new[] { hidden, gameplay.battle }) Start(battle);
        Assert.NotEqual(hidden.players.firstLocalPlayer!.index, gameplay.actor!.index);

        var orders = new RandomOrders(hidden, seed: 9) { ordersPerTick = 0.15f, shareOfSkills = 0.6f };
        while (hidden.tick < Ticks || (hidden.tick < MaxTicks && TestDecks.FindUnused(hidden).Any()))
        {
            orders.GiveOrders();
            line.Deliver(gameplay.battle);
            Aim(gameplay);
            driver.Run(0, TickTime);
            if (hidden.tick % 50 == 0) driver.Draw(pictures).Dispose();
            hidden.clock.UpdateTick();
            if (line.isEmpty) AssertSame(hidden, gameplay.battle);
        }
        Assert.Empty(TestDecks.FindUnused(hidden));
    }

    /// <summary>The first frame is drawn before anything in the match has moved.</summary>
    [Fact]
    public void AMatchIsSeenFromTheFirstFrameOn()
    {
        var pictures = GameContent.Load();
        VL2.Gallery.Scene.Find("battle/countdown")!.Open(driver.stage, pictures);
        WindowSystem.Find<GameplayScreen>()!.alpha = 1; // otherwise it would still be fading in
        using var screen = driver.Draw(pictures);
        var river = screen.GetPixel(screen.Width / 2, screen.Height * 2 / 5); // the background behind the match is only a meadow
        Assert.True(river.Blue > river.Red + 50, $"{river}");
    }

    private static BattleSetup Prepare(string deck)
    {
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/two-fords")!;
        var parameters = new Matching.Parameters { real = true };
        var match = MatchRecords.AssignSeats(map, seed: 8, parameters);
        foreach (var (i, player) in match.connectedPlayers.Index())
        {
            player.isBot = false;
            player.user.hero = TestDecks.Choose(deck);
            RandomProgress.Give(player.user, DatabaseManager.instance.matches, seed: 2 * player.user.hero.clientId + i);
        }
        match.connectedPlayers[1].user.id = LocalPlayerIds.UserId;
        return MatchFactory.Create(map, match, parameters);
    }

    /// <summary>
    /// Starts a battle in which all players can cast all the time, have morale to lose, and stay in the match even without buildings.
    /// </summary>
    private static void Start(Battle battle)
    {
        battle.Start();
        foreach (var player in battle.players.players)
        {
            player.values.skillCooldownCoefficient = player.values.passiveSkills.skillsSpeedEnergy = 100;
            player.values.isInvincible = true;
            player.morale.SetMoraleLevel(3, battle.gameplay.points[0]);
        }
    }

    /// <summary>Takes a card into the hand, but none that would be cast at once, because the other client doesn't hear about it.</summary>
    private void Aim(GameplayComponent gameplay)
    {
        var (skills, slot) = (gameplay.playerInput!.skills, (int)gameplay.battle.tick / 90 % (SkillsModule.TalentSlot + 1));
        var skill = gameplay.battle.skills.FindItemBySlotIndex(gameplay.actor!, slot);
        if (skills.aim == null && skill?.skillData.items[0].activateCondition is not SkillModificatorConditionInstant) skills.SelectCard(slot);
        if (skills.aim?.candidates.LastOrDefault() is { } target)
            driver.stage.Post(new(InputKind.PointerMoved) { position = gameplay.camera.WorldToScreen(target.position) * driver.stage.pixelScale });
    }

    private static void AssertSame(Battle hidden, Battle shown)
    {
        if (hidden.currentState.GetFullHash() != shown.currentState.GetFullHash())
            Assert.Fail($"Before tick {hidden.tick}: {shown.currentState.FindDifference(hidden.currentState)}");
    }

    /// <summary>The connection from one client to the other. About half of the commands arrive in time.</summary>
    private sealed class Line : IMatchServer
    {
        private const int LongestWay = 15;

        private readonly List<(long arrival, NetworkPackage command)> underway = [];
        private RandomGenerator chance = new(8);

        public bool isEmpty => underway.Count == 0;

        public void SendCommand(NetworkPackage command)
            => underway.Add((command.header.tick + int.Max(0, chance.Next(-LongestWay, LongestWay)), command));

        public void Deliver(Battle battle)
        {
            foreach (var (_, command) in underway.Where(sent => sent.arrival <= battle.tick + 1))
                battle.network.AddNetworkPackage(command, isLocal: false);
            underway.RemoveAll(sent => sent.arrival <= battle.tick + 1);
        }
    }
}
