/*
 * Holds the lead bytes of MessagePack values; a short array or text adds its length to its
 * constant, so 0x93 starts an array of three.
 */
namespace VL2.Managers.Multiplayer;

/// <summary>The bytes by which MessagePack tells what follows.</summary>
internal static class CommandCode
{
    public const byte ShortArray = 0x90;
    public const byte ShortText = 0xa0;
    public const byte Float = 0xca;
    public const byte UInt8 = 0xcc;
    public const byte UInt16 = 0xcd;
    public const byte Int32 = 0xd2;
    public const byte Int64 = 0xd3;
    public const byte Text16 = 0xda;
    public const byte Array16 = 0xdc;
    public const byte Array32 = 0xdd;
}
