namespace VL2.ServerApi;

/// <summary>For records that bring older forms of their content into today's as soon as they have been read.</summary>
internal interface IAfterRead
{
    void OnRead();
}
