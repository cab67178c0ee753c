namespace Assets.Tools.Utils;

/// <summary>An object that resets itself when it is given back.</summary>
public interface IPoolable
{
    void Release();
}
