/*
 * Keeps the current culture in a field initialiser, which runs before the constructor replaces it,
 * so that Dispose can restore it.
 */
using System.Globalization;

namespace Zelk.Tests;

/// <summary>Another country until it is disposed.</summary>
internal readonly struct CultureScope : IDisposable
{
    private readonly CultureInfo _before = CultureInfo.CurrentCulture;

    public CultureScope(string name) => CultureInfo.CurrentCulture = new CultureInfo(name);

    public void Dispose() => CultureInfo.CurrentCulture = _before;
}
