using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Equipment that no hero wears.</summary>
public sealed class ProfileUserStorage
{
    public UserItemStorageTO.UserItemTO[] items { get; private set; } = [];

    public void SetData(UserItemStorageTO? data) => items = data?.items ?? [];
}
