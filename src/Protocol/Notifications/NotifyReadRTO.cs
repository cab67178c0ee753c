namespace VL2.ServerApi;

public sealed class NotifyReadRTO() : NotifyRTO(Chat.Type.DoNotifyRead);
