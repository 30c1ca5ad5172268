namespace Zelk.Tests;

/// <summary>Another program that lets nobody else open a file, for so long.</summary>
internal sealed class HeldFile : IDisposable
{
    private readonly Thread _holder;

    public HeldFile(string path, int milliseconds)
    {
        var stream = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        _holder = new Thread(() =>
        {
            Thread.Sleep(milliseconds);
            stream.Dispose();
        });
        _holder.Start();
    }

    /// <summary>Returns when the file is free.</summary>
    public void Dispose() => _holder.Join();
}
