namespace VL2.Database.Input;

/// <summary>A record that counts on some systems only.</summary>
public abstract class InputPlatformInfo<T> : DatabaseItem<T>
{
    public Platform platforms;

    public bool IsValid(Platform platform) => (platform & platforms) != 0;
}

public sealed class InputInfo : InputPlatformInfo<InputInfo>;
