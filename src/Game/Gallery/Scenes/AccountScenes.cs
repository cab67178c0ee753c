using Stage.Windows;
using VL2.Accounts;
using VL2.ServerApi;

namespace VL2.Gallery.Scenes;

/// <summary>What players see of their server.</summary>
internal static class AccountScenes
{
    [GalleryScene("screens/problem/no-server")]
    public static void NoServer() => Open(new() { code = ErrorCode.TIMEOUT });

    [GalleryScene("screens/problem/maintenance")]
    public static void Maintenance() => Open(new() { code = ErrorCode.MAINTENANCE, obj = """{"maintenanceTime":3725}""" });

    [GalleryScene("screens/problem/update")]
    public static void Update() => Open(new() { code = ErrorCode.NEED_CLIENT_UPGRADE, text = "1.17.0" });

    [GalleryScene("screens/problem/error")]
    public static void Error() => Open(new() { code = ErrorCode.INTERNAL_ERROR, text = "The server has a fault" });

    [GalleryScene("screens/problem/error-later")]
    public static void ErrorLater() => Open(new() { code = ErrorCode.INTERNAL_ERROR, text = "The server has a fault" }, onStart: false);

    private static void Open(Error error, bool onStart = true)
        => WindowSystem.Show<InternalErrorScreen>(screen => screen.OnParametersPass(error, onStart));
}
