using KX.Engine;
using Stage.Testing;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.ServerApi;

namespace Game.Tests.Matches.Results;

/// <summary>A match against another player, on a server that sends only what the test tells it to.</summary>
internal sealed class ScriptedServerMatch : IMatchConnection
{
    private readonly Queue<Message> answers = [];
    private readonly MatchServerLink link;

    /// <param name="driver">Holds the windows that were open before the match; null for the match alone.</param>
    public ScriptedServerMatch(string map = "maps/two-fords", Driver? driver = null)
    {
        this.driver = driver ?? new();
        var pictures = GameContent.Load();
        var header = VL2.Database.Managers.DatabaseManager.GetFilteredFirst<VL2.Database.MapHeader>(found => found.name == map)!;
        var parameters = new Matching.Parameters { real = true, mapId = header.mapId };
        var result = LocalPlayerSeat.Take(header, 7, parameters, new() { id = LocalPlayerIds.UserId, name = "Ann" }, seat: 0);
        for (var i = 1; i < result.connectedPlayers.Length; i++)
            result.connectedPlayers[i].user = new() { id = 1000 + i, name = $"Ben {i}", hero = new() { clientId = 1 + i } };
        link = new(new MultiplayerManager(this, () => (long)(Frame.UnscaledTime * 1000)).BeginMatch(), new("", 0, ""), result.roomId);
        gameplay = new(pictures, MatchFactory.Create(header, result, parameters), link);
        link.Attach(gameplay.battle);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay));
        this.driver.Settle();
        battle.Start();
        Run(1);
    }

    public Driver driver { get; }
    public GameplayComponent gameplay { get; }
    public Battle battle => gameplay.battle;
    public Player me => gameplay.actor!;

    /// <summary>The results that this client has reported.</summary>
    public List<BattleResultsTO> reports { get; } = [];

    public void Answer(string name, ModelTO record) => answers.Enqueue(new(name, JSON.Serialize(record)));

    public void Run(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            link.Update();
            driver.Run(0.1f);
        }
    }

    bool IMatchConnection.IsValid() => true;

    void IMatchConnection.Connect(MatchAddress address) { }

    void IMatchConnection.SendData(Message message)
    {
        if (message.func == MessageName.BattleResults) reports.Add(JSON.Deserialize<BattleResultsTO>(message.msg)!);
    }

    bool IMatchConnection.TryReceive(out Message message, out long time)
    {
        time = 0;
        return answers.TryDequeue(out message);
    }

    void IMatchConnection.Close() { }
}
