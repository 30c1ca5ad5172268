/*
 * Checks the word filter against a list written into a temporary content path, which is put back
 * at the end because it is static.
 */
using ZelkUtility;

namespace Zelk.Tests.Utility;

public class BadWordsTests
{
    [Fact]
    public void Listed_words_are_found_anywhere_once_there_is_a_list()
    {
        using var host = new TestHost();
        var content = Paths.Content;
        Paths.Content = host.DataFolder;
        try
        {
            // Asked before the list exists: the answer is no, and the later finds show that this
            // is not remembered.
            Assert.False(BadWords.ContainsBadWord("you muppet"));
            Directory.CreateDirectory(Path.Join(host.DataFolder, "resources"));
            var list = Path.Join(host.DataFolder, "resources", "banned-google-english.txt");
            File.WriteAllText(list, "muppet, old fool,twit");
            Assert.True(BadWords.ContainsBadWord("you muppets"));
            // Found although a space follows the comma in the list, so entries are trimmed.
            // Matching minds the case, as the next line shows.
            Assert.True(BadWords.ContainsBadWord("old fool"));
            Assert.False(BadWords.ContainsBadWord("Muppet"));
        }
        finally
        {
            Paths.Content = content;
        }
    }
}
