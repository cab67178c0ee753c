namespace VL2.ServerApi;

/// <summary>For records that say by one of their members what another one is.</summary>
internal interface IChoosesParts
{
    /// <summary>Null if it is what its field says. Members that come before it have been read already.</summary>
    Type? ChooseType(string key);
}
