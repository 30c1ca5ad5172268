/*
 * Numbers the languages from 0 without gaps, which keeps Count one above the last; a new language
 * goes before it and raises it.
 */
namespace Zelk.Framework;

public enum SupportedLanguage
{
    Unknown = -1,
    English = 0,
    French = 1,
    Italian = 2,
    German = 3,
    Spanish = 4,
    ChineseSimplified = 5,
    ChineseTraditional = 6,
    Japanese = 7,
    Korean = 8,
    Indonesian = 9,
    PortugueseBrazil = 10,
    Turkish = 11,
    Russian = 12,
    Polish = 13,
    Dutch = 14,

    /// <summary>How many languages there are.</summary>
    Count = 15,
}
