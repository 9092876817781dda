namespace Dorvane.LocalHall.Web;

/// <summary>
/// Layout of the pages that players read in a browser, except those for payments: a picture of the sea at the top, and
/// below it the text on a board like those in the game.
/// </summary>
internal static class SitePage
{
    private const string Style = """
        html { background: #0b2450 }
        body { margin: 0; min-height: 100vh; display: flow-root; background: linear-gradient(#1574c4 200px, #0b2450); color: #fff; font: 18px/1.6 "Noto Sans SC", "Microsoft YaHei", system-ui, sans-serif }
        header { height: max(200px, 23vw); background: url(/news/site.jpg) center / cover; mask: linear-gradient(#000 80%, transparent) }
        main { position: relative; box-sizing: border-box; width: min(760px, 100% - 32px); margin: -32px auto 48px; padding: 0 clamp(16px, 5vw, 48px) 16px; background: linear-gradient(#2a70cc, #123a86); border: 3px solid #ffd678; border-radius: 20px }
        h1 { width: fit-content; margin: 0 auto -4px; padding: 6px clamp(16px, 5vw, 40px); translate: 0 -50%; background: linear-gradient(#a06ae0, #6a34ac); border: 3px solid #ffd678; border-radius: 12px; color: #ffeec0; font-size: clamp(20px, 5vw, 26px); line-height: 1.3; text-align: center }
        div { margin: 0 0 16px }
        table { width: 100%; border-collapse: collapse }
        th { color: #b8d4ff; font-weight: normal }
        td, th { padding: 8px; text-align: left }
        td:last-child, th:last-child { text-align: right }
        tr:nth-child(even) { background: #ffffff1c }
        input, button { box-sizing: border-box; max-width: 100%; margin: 8px 8px 0 0; padding: 10px 16px; border: 2px solid #ffd678; border-radius: 12px; color: #fff; font: inherit }
        input { background: #0b2450 }
        button { background: linear-gradient(#ffb23c, #e87818); cursor: pointer }
        """;

    /// <param name="parts">HTML of the page's sections, such as paragraphs or tables.</param>
    public static string Write(string title, params IEnumerable<string> parts)
    {
        var sections = string.Concat(parts.Select(static part => $"<div>{part}</div>"));
        return $"<!doctype html><meta charset=utf-8><meta name=viewport content='width=device-width'><title>{title} - Dorvane</title><style>{Style}</style>"
            + $"<header></header><main><h1>{title}</h1>{sections}</main>";
    }
}
