namespace VL2.ServerApi;

public sealed class NotifyDeclineRTO() : NotifyRTO(Chat.Type.DoNotifyDecline);
