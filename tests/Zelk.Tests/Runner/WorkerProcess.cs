using System.Diagnostics;
using System.Text.Json;
using Xunit.Runner.Common;
using Xunit.Sdk;

namespace Zelk.Tests.Runner;

/// <summary>A process that runs test classes for this one. It is asked for one class at a time.</summary>
internal sealed class WorkerProcess : IDisposable
{
    /// <summary>So long may a single test take on a machine that has much else to do.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(10);

    private const int keptErrors = 200;

    /// <summary>Eight of them have room beside each other on a machine with 16 GB.</summary>
    private const long mostMemory = 1L << 30;

    private readonly Process process;
    private readonly Queue<string> errors = [];

    public WorkerProcess(ITestFrameworkExecutionOptions options)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [TestWorker.Argument])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true
        };
        start.Environment.TryAdd("LP_NUM_THREADS", "1"); // drawing without a graphics card: the processes fill the cores
        process = Process.Start(start)!;
        process.ErrorDataReceived += (_, line) => Keep(line.Data);
        process.BeginErrorReadLine();
        process.StandardInput.WriteLine(options.ToJson());
    }

    /// <summary>Has gathered so much that a new one shall go on in its place.</summary>
    public bool IsLarge
    {
        get
        {
            process.Refresh();
            return !process.HasExited && process.WorkingSet64 > mostMemory;
        }
    }

    /// <summary>Adds what the tests had to say. Returns null, or why the process can run no more tests.</summary>
    public async Task<string?> Run(IEnumerable<ITestCase> cases, List<IMessageSinkMessage> messages, CancellationToken cancelled)
    {
        try
        {
            await process.StandardInput.WriteLineAsync(
                JsonSerializer.Serialize(cases.Select(test => SerializationHelper.Instance.Serialize(test))));
            await process.StandardInput.FlushAsync(cancelled);
            while (await process.StandardOutput.ReadLineAsync(cancelled).AsTask().WaitAsync(patience, cancelled) is { } line)
            {
                if (MessageSinkMessageDeserializer.Deserialize(line, null) is not { } message)
                    continue;
                messages.Add(message);
                if (message is ITestAssemblyFinished)
                    return null;
            }
        }
        catch (TimeoutException)
        {
            return $"The test did not end within {patience.TotalMinutes} minutes.";
        }
        catch (IOException)
        {
            // It is gone: below is said how.
        }
        process.WaitForExit(patience);
        lock (errors)
            return $"The process of the test ended with code {process.ExitCode}.\n{string.Join('\n', errors)}";
    }

    public void Dispose()
    {
        if (!process.HasExited)
            process.Kill(true);
        process.Dispose();
    }

    private void Keep(string? line)
    {
        if (line is null)
            return;
        lock (errors)
        {
            errors.Enqueue(line);
            if (errors.Count > keptErrors)
                errors.Dequeue();
        }
    }
}
