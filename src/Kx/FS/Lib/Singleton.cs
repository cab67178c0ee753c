namespace KX.FS.Lib;

/// <summary>A service of which there is one, made when it is first needed. For the main thread.</summary>
public abstract class Singleton<TBase, TFinal>
    where TBase : Singleton<TBase, TFinal>
    where TFinal : TBase, new()
{
    private static TBase? _instance;

    public static TBase instance => _instance ??= new TFinal();

    public static void Init() => _instance = new TFinal();

    public static void Term()
    {
        _instance?.Destroy();
        _instance = null;
    }

    /// <summary>Releases what the service holds.</summary>
    protected abstract void Destroy();
}
