namespace VL2.ServerApi;

public sealed class NotifyRemoveRTO() : NotifyRTO(Chat.Type.DoNotifyRemove);
