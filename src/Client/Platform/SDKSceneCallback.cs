using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Platform;

/// <summary>
/// Receives the replies of the distribution channel's service, which calls these methods by name, each with a JSON
/// text.
/// </summary>
public sealed class SDKSceneCallback : Component
{
    private const uint Ok = 112501;
    private const uint ChannelHasExit = 112108;
    private const uint LoggedOut = 160105;

    private static ISDKCallback Client => SDKMgr.Instance;

    public void InitCallback(string json) => Read(json, (code, _) => Client.InitCallback(code == Ok));

    public void PayCallback(string json) => Read(json, (code, _) => Client.PayCallback(code == Ok));

    /// <summary>If the channel hasn't asked the player yet whether to leave, the client does.</summary>
    public void ExitCallback(string json) => Read(json, (code, _) => Client.ExitCallback(code != ChannelHasExit));

    public void LogoutCallback(string json) =>
        Read(json, (_, data) => Client.LogoutCallback(Text(data, "customParams") ?? ""));

    public void LoginCallback(string json) => Read(json, OnLogin);

    /// <summary>
    /// Passes on the result code (null if there is no valid one) and the data. Ignores a text that isn't valid JSON.
    /// </summary>
    private static void Read(string json, Action<uint?, JsonObject?> handle)
    {
        JsonObject? message;
        try
        {
            message = JsonNode.Parse(json) as JsonObject;
        }
        catch (JsonException)
        {
            return;
        }

        var text = Text(message, "resultCode");
        var isNumber = uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var code);
        handle(isNumber ? code : null, message?["data"] as JsonObject);
    }

    private static void OnLogin(uint? code, JsonObject? data)
    {
        if (code is null)
            return;

        if (code == LoggedOut)
        {
            Client.LogoutCallback("");
            return;
        }

        // Field sets this to false if a field is missing.
        var isComplete = true;
        var login = new SDKLoginResult(LoginState.LOGIN_OK)
        {
            UID = Field("uid"),
            ChannelLabel = Field("channelLabel"),
            ChannelUid = Field("channelUid"),
            ProductCode = Field("productCode"),
            ChannelCode = Field("channelCode"),
            Token = Field("token"),
            UserName = Field("userName"),
            CustomParams = Field("customParams"),
        };
        var isOk = code == Ok && isComplete;
        Client.LoginCallback(isOk ? login : new(LoginState.LOGIN_FAILED));

        string Field(string name)
        {
            var text = Text(data, name);
            isComplete &= text is not null;
            return text ?? "";
        }
    }

    private static string? Text(JsonObject? node, string name) => (node?[name] as JsonValue)?.ToString();
}
