namespace Zelk.Tests;

/// <summary>Another program that lets nobody else open a file, for so long; at most until it is disposed.</summary>
internal sealed class HeldFile : IDisposable
{
    private readonly ManualResetEventSlim _isWanted = new();
    private readonly Thread _holder;

    public HeldFile(string path, int milliseconds = Timeout.Infinite)
    {
        var stream = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        _holder = new Thread(() =>
        {
            _isWanted.Wait(milliseconds);
            stream.Dispose();
        });
        _holder.Start();
    }

    /// <summary>Returns when the file is free.</summary>
    public void Dispose()
    {
        _isWanted.Set();
        _holder.Join();
    }
}
