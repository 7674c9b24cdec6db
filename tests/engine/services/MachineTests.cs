/*
 * Checks how a list of locale names, the most important first, becomes one language code.
 */
namespace Tests;

/// <summary>
/// Null and empty names are skipped, but C counts as a choice and gives en even with ko after it.
/// The region matters for Chinese, where TW and HK mean zh-Hant and CN means zh-Hans.
/// </summary>
public class MachineTests
{
    /// <summary>What a system says, the most important first, and the language it means.</summary>
    [Theory]
    [InlineData("de", null, null, "de_DE.UTF-8")]
    [InlineData("ko", "", "", "ko_KR.UTF-8")]
    [InlineData("fr", "fr_FR.UTF-8", "", "ko_KR.UTF-8")]
    [InlineData("en", "C.UTF-8", "", "ko_KR.UTF-8")]
    [InlineData("en")]
    [InlineData("ja", "ja-JP")]
    [InlineData("es", "es-")]
    [InlineData("zh-Hans", "zh-CN")]
    [InlineData("zh-Hant", "zh-TW")]
    [InlineData("zh-Hant", "zh_HK.UTF-8")]
    public void The_language_is_the_first_that_the_system_names(string language, params string?[] names) =>
        Assert.Equal(language, Machine.LanguageOf(names));
}
