namespace Dorvane.LocalHall.Features;

/// <summary>The pages that players read in a browser: what they agree to, and where a shared link leads.</summary>
internal sealed class Terms : Feature
{
    public Terms(Hall hall) : base(hall)
    {
        OnPage("/", static _ => Page("Dorvane", "Come and fish with us: open the game and take a seat. This hall runs on the machine where its link was copied."));
        OnPage("/agreement.html", static _ => Page(
            "Terms of use", "Have fun, and let others have theirs. Gold and diamonds belong to the game: they can't be sold or changed into money."));
        OnPage("/PrivacyPolicy.html", static _ => Page("Privacy policy", "This hall runs on your own machine, and nothing about you leaves it."));
    }

    private static string Page(string title, string text) =>
        $"<!doctype html><meta charset=utf-8><title>{title}</title><body style='font:18px sans-serif;max-width:40em;margin:4em auto'><h1>{title}</h1><p>{text}";
}
