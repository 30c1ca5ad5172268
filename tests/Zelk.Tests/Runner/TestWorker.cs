using System.Text.Json;
using Xunit.Runner.Common;
using Xunit.Sdk;
using Xunit.v3;

namespace Zelk.Tests.Runner;

/// <summary>The other end of <see cref="WorkerProcess"/>: runs the test classes it is given, one after the other.</summary>
internal static class TestWorker
{
    public const string Argument = "--worker";

    /// <summary>Reads the options of the run, then a line of tests a class, until there are no more.</summary>
    public static async Task<int> Run()
    {
        await using var results = new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true };
        Console.SetOut(Console.Error); // what tests print must not get between the results
        TestContext.SetForInitialization(null, false, false);

        await using var framework = new XunitTestFramework();
        var executor = framework.GetExecutor(typeof(TestWorker).Assembly);
        var options = TestFrameworkOptions.ForExecutionFromSerialization(Console.In.ReadLine() ?? "{}");
        while (await Console.In.ReadLineAsync() is { } line)
        {
            var cases = JsonSerializer.Deserialize<string[]>(line)!.Select(SerializationHelper.Instance.Deserialize<ITestCase>);
            await executor.RunTestCases([.. cases!], new Results(results), options, default);
        }
        return 0;
    }

    private sealed class Results(TextWriter writer) : IMessageSink
    {
        public bool OnMessage(IMessageSinkMessage message)
        {
            try
            {
                if (message.ToJson() is { } json)
                    writer.WriteLine(json);
            }
            catch (IOException)
            {
                Environment.Exit(1); // nobody waits for results any more
            }
            return true;
        }
    }
}
