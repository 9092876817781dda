/*
 * Adds the GET routes for phone codes, two reports and two text pages to a web site. Map registers
 * them all; the handlers keep no state of their own, and both pages get their HTML from Page.
 */
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace Dorvane.LocalHall.Web;

/// <summary>What the way into the hall asks of the web site: codes by text message, two reports, and the pages that players agree to.</summary>
public static class AccountPages
{
    public static void Map(IEndpointRouteBuilder site, IHost host)
    {
        site.MapGet("/api/sms/index", (ulong mobile) =>
        {
            // No text message is sent: the code can be read in the host's log, and the response
            // holds only a status.
            host.Log($"A text message for {mobile}: your code is {PhoneCodes.Of(mobile)}.");
            return WebSite.Json("""{"Status":"1"}""");
        });
        // Both report routes ignore what the client passes and answer with an empty JSON object.
        site.MapGet("/api/normal/channel", () => WebSite.Json("{}"));
        site.MapGet("/api/normal/active", () => WebSite.Json("{}"));
        site.MapGet("/agreement.html", () => Page(
            "Terms of use", "Have fun, and let others have theirs. Gold and diamonds belong to the game: they can't be sold or changed into money."));
        site.MapGet("/PrivacyPolicy.html", () => Page("Privacy policy", "This hall runs on your own machine, and nothing about you leaves it."));
    }

    /// <summary>
    /// Title and text go into the HTML unchanged, so special characters in them must already be
    /// escaped.
    /// </summary>
    private static IResult Page(string title, string text) => Results.Text(
        $"<!doctype html><meta charset=utf-8><title>{title}</title><body style='font:18px sans-serif;max-width:40em;margin:4em auto'><h1>{title}</h1><p>{text}",
        "text/html");
}
