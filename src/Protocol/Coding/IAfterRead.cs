namespace VL2.ServerApi;

/// <summary>For records that convert older forms of their content as soon as they have been read.</summary>
internal interface IAfterRead
{
    void OnRead();
}
