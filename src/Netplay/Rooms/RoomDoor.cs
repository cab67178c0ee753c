using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace VL2.Managers.Rooms;

/// <summary>The way into a room. Only the last one counts: whoever tries another has changed their mind.</summary>
public sealed class RoomDoor(MultiplayerManager line)
{
    private IDisposable[] listeners = [];

    public void Create(Matching.Parameters parameters, Action<Room> onEntered, Action<Error> onFailed)
        => Enter(MessageName.CustomCreate, parameters, onEntered, onFailed);

    /// <param name="parameters">They name the room in their <see cref="Matching.Parameters.group"/>.</param>
    public void Join(Matching.Parameters parameters, Action<Room> onEntered, Action<Error> onFailed)
        => Enter(MessageName.CustomJoin, parameters, onEntered, onFailed);

    private void Enter(string name, Matching.Parameters parameters, Action<Room> onEntered, Action<Error> onFailed)
    {
        Close();
        if (!line.isWelcome)
        {
            onFailed(new() { code = ErrorCode.TRANSPORT_ERROR });
            return;
        }
        listeners =
        [
            line.Hear<Matching.CustomJoined>(MessageName.onCustomJoin, joined => End(() => onEntered(new(line, joined)))),
            line.Hear<ResponseData<ModelTO>>(MessageName.onCustomJoinFailed, answer => End(() => onFailed(answer.error ?? new()))),
            line.Hear(MessageName.onDisconnect, () => End(() => onFailed(new() { code = ErrorCode.TRANSPORT_ERROR }))),
        ];
        parameters.exact = RulesMark.Current;
        line.Send(name, parameters);
    }

    private void End(Action answer)
    {
        Close();
        answer();
    }

    private void Close()
    {
        foreach (var listener in listeners) listener.Dispose();
        listeners = [];
    }
}
