/*
 * Each style is its own bit, so Bold | Italic is 3.
 */
namespace Brenko.Engine;

[Flags]
public enum FontStyles
{
    Normal = 0,
    Bold = 1,
    Italic = 2,
    Underline = 4,
    LowerCase = 8,
    UpperCase = 16,
}
