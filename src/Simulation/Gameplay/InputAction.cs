/*
 * Defines a byte-backed enum whose only member, None, is zero and so the default.
 */
namespace VL2.Gameplay;

public enum InputAction : byte
{
    None,
}
