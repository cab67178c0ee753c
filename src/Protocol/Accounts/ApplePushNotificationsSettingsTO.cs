namespace VL2.ServerApi;

/// <summary>Registration of the device for push notifications.</summary>
public sealed class ApplePushNotificationsSettingsTO : ModelTO
{
    public string? apn;
}
