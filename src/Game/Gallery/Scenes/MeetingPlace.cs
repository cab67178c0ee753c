using Stage.Drawing;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace VL2.Gallery.Scenes;

/// <summary>A match server for scenes. It leads the player as far as one wants to look, and there everybody waits for ever.</summary>
internal sealed class MeetingPlace(Matching.Result? match, bool isLoading)
{
    private LocalClient client = null!;

    public MatchPreparation Enter(Pictures pictures)
    {
        var preparation = new MatchPreparation(new MultiplayerManager(new LinePair(Accept, () => 0), () => 0).BeginMatch(), new(),
            (match, link) => new GameplayComponent(pictures, MatchMaker.Create(match), link).battle);
        preparation.Search(new("", 0, ""));
        for (var steps = 0; steps < 8; steps++) preparation.Update(1);
        return preparation;
    }

    private void Accept(LocalClient client)
    {
        this.client = client;
        client.onMessage = Hear;
    }

    private void Hear(Message message)
    {
        if (message.func == MessageName.Connect) client.Send(new(MessageName.Connected));
        else if (message.func == MessageName.Match && match != null)
        {
            client.Send(new(MessageName.onUpdate, JSON.Serialize(match)));
            client.Send(new(MessageName.onReadyToCountdown));
        }
        else if (message.func == MessageName.Ready && isLoading) client.Send(new(MessageName.onReady, JSON.Serialize(match)));
        else if (message.func == MessageName.SetProgress)
        {
            var people = match!.connectedPlayers.Select((player, i) => new ProgressData.Item
            {
                userId = player.user.id,
                value = PeopleHere.IsHere(player.user.id) ? 1 : 0.3f + 0.2f * i,
                connected = true,
            });
            client.Send(new(MessageName.onProgressUpdate, JSON.Serialize(new ProgressData { items = [.. people] })));
        }
    }
}
