namespace VL2.Gameplay.Modules.DestructibleObjects;

public static class DestructibleObjectInfo
{
    public enum Type
    {
        Wall1,
        Wall2,
        Wall3,
        Wall4,
        Wall5,
        Wall6,
        Wall7,
        Wall8,
        Wall9,
    }
}
