using System.Collections.Concurrent;
using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>
/// Messages that can stop the game until the player answers, or end it after that. Any thread can add one. The main
/// thread shows at most one in each frame, before it updates the game.
/// </summary>
public sealed class BlockLogic : Singleton<BlockLogic>
{
    private readonly ConcurrentQueue<BlockData> m_BlockList = new();
    private bool m_Block;
    private bool m_Close;

    /// <param name="msg">Key of the text, or the download address of a newer client if <paramref name="url"/> is
    /// true.</param>
    public void AddBlock(string msg, ushort code, bool bclose, bool bblock, bool url) =>
        m_BlockList.Enqueue(new(msg, code, bclose, bblock, url));

    /// <summary>
    /// Shows the next message. Returns false if the game must not be updated in this frame, because a message blocks
    /// it.
    /// </summary>
    public bool Update(float delta)
    {
        if (m_Block)
            return false;
        if (!m_BlockList.TryDequeue(out var next))
            return true;

        m_Close = next.Close;
        m_Block = next.Block;
        if (next.URL)
            Block_DownNewClientVersion(next.Msg);
        else
            Block_ShowMsg(next.Msg, next.Code);
        return !m_Block;
    }

    /// <summary>
    /// Called when the player has answered the open message, or if it couldn't be shown: lets the game continue, or
    /// ends it. Nothing else unblocks the game.
    /// </summary>
    public void HandleMsg()
    {
        if (m_Close)
            RunningClient.Current.Host.Quit();
        m_Block = false;
    }

    private static void Block_ShowMsg(string msgid, ushort code)
    {
        var text = StringTable.Instance.GetString(msgid);
        if (code != 0)
            text += "\n ERROR:" + code;
        GlobalEffectMgr.Instance.Message.ShowBlocking(text, null);
    }

    private static void Block_DownNewClientVersion(string url)
    {
        var text = StringTable.Instance.GetString("need_ver_update", []);
        GlobalEffectMgr.Instance.Message.ShowBlocking(text, url);
    }

    private sealed record BlockData(string Msg, ushort Code, bool Close, bool Block, bool URL);
}
