namespace Dorvane.Client.Resources;

/// <summary>Sounds by their number in the sound table.</summary>
public enum OrdianryMusic
{
    m_CloseUI = 1,
    m_BtnMusic = 2,
}
