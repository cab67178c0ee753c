namespace VL2.ServerApi;

public sealed class NotifyAcceptRTO() : NotifyRTO(Chat.Type.DoNotifyAccept);
