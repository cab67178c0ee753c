namespace VL2.ServerApi;

public sealed class SearchUsersTO : ModelTO
{
    public string? search;
}
