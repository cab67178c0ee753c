using KX.Engine;

namespace KX;

public static class ObjectExt
{
    /// <summary>The object's number, or 0 when there is none or it has been destroyed.</summary>
    public static int GetID(this EngineObject? obj) => EngineObject.Exists(obj) ? obj.InstanceId : 0;
}
