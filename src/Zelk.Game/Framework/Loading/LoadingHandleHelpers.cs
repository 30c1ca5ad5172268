/*
 * Loaded means a handle that exists and whose state is exactly Loaded; null gives false.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zelk.Framework;

public static class LoadingHandleHelpers
{
    public static bool IsLoaded([NotNullWhen(true)] this LoadingHandle? loadingHandle) =>
        loadingHandle is { State: HandleState.Loaded };
}
