using System.Collections.Concurrent;
using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>
/// Messages that may stop the game until they are answered, or end it then. Any thread adds them; the main thread shows one a frame, before the game goes on.
/// </summary>
public sealed class BlockLogic : Singleton<BlockLogic>
{
    private readonly ConcurrentQueue<BlockData> m_BlockList = new();
    private bool m_Block;
    private bool m_Close;

    /// <param name="msg">The text's key, or the address of a newer client.</param>
    public void AddBlock(string msg, ushort code, bool bclose, bool bblock, bool url) => m_BlockList.Enqueue(new(msg, code, bclose, bblock, url));

    /// <summary>Whether the game may go on in this frame.</summary>
    public bool Update(float delta)
    {
        if (m_Block)
            return false;
        if (!m_BlockList.TryDequeue(out var next))
            return true;

        (m_Close, m_Block) = (next.Close, next.Block);
        if (next.URL)
            Block_DownNewClientVersion(next.Msg);
        else
            Block_ShowMsg(next.Msg, next.Code);
        return !m_Block;
    }

    /// <summary>The open message has been answered. Nothing else releases the game.</summary>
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

    private static void Block_DownNewClientVersion(string url) =>
        GlobalEffectMgr.Instance.Message.ShowBlocking(StringTable.Instance.GetString("need_ver_update", []), url);

    private sealed record BlockData(string Msg, ushort Code, bool Close, bool Block, bool URL);
}
