namespace VL2.ServerApi;

/// <summary>Items stored outside the heroes' grids.</summary>
public sealed class UserItemStorageTO : ModelTO
{
    public UserItemTO[]? items;

    public struct UserItemTO
    {
        public int clientId;
        public int count;
        public long changeTs;
    }
}
