using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Content.Tests;

/// <summary>Games can only play together if the hash of their rules is the same. So comments and line breaks must not change it.</summary>
public class RulesHashTests
{
    /// <summary>The pattern by which the build finds comments and spaces.</summary>
    private static readonly string pattern = XDocument.Load(Path.Combine(ProjectFiles.root, "src/Records/Records.csproj"))
        .Descendants("StringOrUnread").Single().Value;

    [Theory]
    [InlineData("/// <summary>Isn't \"read\".</summary>\nint a = 1; // nor this", "int a =\r\n    1;", true)]
    [InlineData("/* one\n * two */ a / b", "a/b", true)]
    [InlineData("char quote = '\"'; // one \"", "char quote = '\"'; // other", true)]
    [InlineData("int a = 1;", "int a = 2;", false)]
    [InlineData("\"a b\"", "\"ab\"", false)]
    [InlineData("\"http://one\"", "\"http://other\"", false)]
    [InlineData("\"\\\"//one\"", "\"\\\"//other\"", false)]
    [InlineData("@\"c:\\\" + \"//one\"", "@\"c:\\\" + \"//other\"", false)]
    [InlineData("\"\"\"a \"b\" //one\"\"\"", "\"\"\"a \"b\" //other\"\"\"", false)]
    public void OnlyCommentsAndWhitespaceAreIgnoredInRulesHash(string code, string other, bool areSame)
        => Assert.Equal(areSame, Regex.Replace(code, pattern, "$1") == Regex.Replace(other, pattern, "$1"));
}
