/*
 * Fixes the byte format in which NetworkPackageRawData packs commands, and what it refuses to
 * unpack. Valid commands are compared with literal MessagePack bytes and sent through Pack and
 * Unpack. The malformed cases wrap the same Header in broken surroundings, so that each differs
 * from a valid command in a single respect.
 */
using VL2.Managers.Multiplayer;

namespace Simulation.Tests;

public class RecordedCommandsTests
{
    private const string Header = "93 d30000000000000029 cc01 cd0000 cc02 cd0007";
    private const string Surrender = $"95 {Header} b5 4f6e506c6179657253757272656e6465725f525043 90";

    private static readonly NetworkPackage upgrade = new(new(41, 1, 0), NetworkGroup.Points, 7, "Upgrade_RPC", [(byte)3, 2, -1, 0.5f, 300]);
    /// <summary>
    /// Twenty elements are more than the 15 that MessagePack's shortest array header can count, and
    /// the empty list covers the other end.
    /// </summary>
    private static readonly NetworkPackage move = new(new(41, 2, 1), NetworkGroup.Players, 3, "MoveUnits_RPC",
        [Enumerable.Range(0, 20).ToList(), new List<int>(), 5]);

    /// <summary>Recorded matches and other machines depend on each byte.</summary>
    [Fact]
    public void EachNumberKeepsTheWidthOfItsType()
    {
        // The width comes from the type and not from the value: the byte 3 takes one byte after
        // its marker, while the int 2 takes four.
        Assert.Equal(Parse($"91 91 95 {Header} ab 557067726164655f525043 95 cc03 d200000002 d2ffffffff ca3f000000 d20000012c"),
            NetworkPackageRawData.Pack([upgrade]));
        Assert.Equal([$"{upgrade}", $"{move}"],
            NetworkPackageRawData.Unpack(NetworkPackageRawData.Pack([upgrade, move])).Select(command => $"{command}"));
        Assert.Single(NetworkPackageRawData.Unpack(Parse($"91 91 {Surrender}")));
    }

    /// <summary>
    /// Assert.Throws accepts no derived or other type, so an exception for a bad index or an early
    /// end must not escape from Unpack in place of InvalidDataException.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("91")]
    [InlineData("91 ddffffffff")] // far more commands than bytes
    [InlineData("91 91 91 91 91 91 91 91")]
    [InlineData($"91 91 {Surrender} 00")]
    [InlineData($"91 91 95 {Header} a4 51756974 90")] // not a command of the game
    [InlineData($"91 91 95 {Header} b5 4f6e506c6179657253757272656e6465725f525043 91 cc01")] // one argument too many
    [InlineData($"91 91 95 {Header} b2 5365744d6f72616c654c6576656c5f525043 91 d200000001")] // an integer instead of a float
    [InlineData($"91 91 95 {Header} b2 5365744d6f72616c654c6576656c5f525043 91 ca7fc00000")] // not a number
    [InlineData($"91 91 95 {Header} daffff 41")]
    public void MalformedCommandDataIsRefused(string data)
        => Assert.Throws<InvalidDataException>(() => NetworkPackageRawData.Unpack(Parse(data)));

    private static byte[] Parse(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
