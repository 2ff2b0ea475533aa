using Ovra.Backend;
using Ovra.Engine;
using Xunit;

namespace Ovra.Tests.Backend;

/// <summary>An operator that is configured by halves is told at the start, not by a customer.</summary>
public class SettingsFileTests
{
    const string LocalGateway = """
        "nationalLiveHost":"http://127.0.0.1:9/n","nationalSandboxHost":"http://127.0.0.1:9/s","groupLiveHost":"http://127.0.0.1:9/g","compressionHost":"http://127.0.0.1:9/c",
        "processorHost":"http://127.0.0.1:9/p","tokenisationHost":"http://127.0.0.1:9/t","paymentListenerHost":"http://127.0.0.1:9/l"
        """;

    [Theory]
    [InlineData("", null)]
    [InlineData("\"storePage\":\"https://store.test/ovra\"", null)]
    [InlineData(LocalGateway, null)]
    [InlineData(LocalGateway + ",\"groupEnvironment\":\"staging\"", "groupStagingHost.")]
    [InlineData("\"nationalLiveHost\":\"https://national.test\"", "groupLiveHost")]
    [InlineData("\"nationalLiveHost\":\"https://national.test\"", "nationalLiveClientSecret")]
    [InlineData("\"nationalLiveHost\":\"https://national.test\"", "loginCheckPassword")]
    [InlineData("\"groupLiveHost\":\"https://group.test\"", "nationalLiveHost")]
    [InlineData("\"nationalLiveHost\":\"national.test\"", "nationalLiveHost must be an address")]
    [InlineData("\"errorCollectorHost\":\"http://errors.test\"", "errorCollectorHost must be an address")]
    [InlineData("\"nationalEnvironment\":\"Sandbox\"", "nationalEnvironment must be live or sandbox")]
    [InlineData("\"groupEnvironment\":\"sandbox\"", "groupEnvironment must be live or staging")]
    [InlineData("\"pinnedKey\":\"04:AB\"", "pinnedKey must be")]
    public void The_file_is_complete_or_says_what_is_wrong(string settings, string? problem)
    {
        var told = Settings.Problem(Json.Read("{" + settings + "}"));

        if (problem == null)
            Assert.Null(told);
        else
            Assert.Contains(problem, told);
    }

    [Fact]
    public void What_holds_no_settings_is_told_too()
    {
        Assert.Null(Settings.Problem(Json.Missing));
        Assert.NotNull(Settings.Problem(Json.Read("[]")));
    }
}
