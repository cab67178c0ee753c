using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace VL2.Managers.Rooms;

/// <summary>The way into a room. Only the last one counts: whoever tries another has changed their mind.</summary>
public sealed class RoomDoor(MultiplayerManager line)
{
    private IDisposable[] listeners = [];

    /// <summary>How many answers still come to questions that don't matter any more. Answers come in the order of the questions.</summary>
    private int outdated;

    public void Create(Matching.Parameters parameters, Action<Room> onEntered, Action<Error> onFailed)
        => Enter(MessageName.CustomCreate, parameters, onEntered, onFailed);

    /// <param name="parameters">They name the room in their <see cref="Matching.Parameters.group"/>.</param>
    public void Join(Matching.Parameters parameters, Action<Room> onEntered, Action<Error> onFailed)
        => Enter(MessageName.CustomJoin, parameters, onEntered, onFailed);

    private void Enter(string name, Matching.Parameters parameters, Action<Room> onEntered, Action<Error> onFailed)
    {
        if (!line.isWelcome)
        {
            End(() => onFailed(new() { code = ErrorCode.TRANSPORT_ERROR }));
            return;
        }
        if (listeners.Length > 0) outdated++;
        Close();
        listeners =
        [
            line.Hear<Matching.CustomJoined>(MessageName.onCustomJoin, joined => Answer(() => onEntered(new(line, joined)))),
            line.Hear<ResponseData<ModelTO>>(MessageName.onCustomJoinFailed, answer => Answer(() => onFailed(answer.error ?? new()))),
            line.Hear(MessageName.Connected, () => // the room is at another server
            {
                outdated = 0;
                line.Send(name, parameters);
            }),
            line.Hear(MessageName.onDisconnect, () => End(() => onFailed(new() { code = ErrorCode.TRANSPORT_ERROR }))),
        ];
        parameters.exact = RulesMark.Current;
        line.Send(name, parameters);
    }

    private void Answer(Action answer)
    {
        if (outdated > 0) outdated--;
        else End(answer);
    }

    private void End(Action answer)
    {
        outdated = 0;
        Close();
        answer();
    }

    private void Close()
    {
        foreach (var listener in listeners) listener.Dispose();
        listeners = [];
    }
}
