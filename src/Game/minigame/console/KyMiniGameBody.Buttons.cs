using minigame;

namespace Vandrix;

// The console's buttons. "Before" is the last fixed step, and for games that read them once a frame the last frame.
public sealed partial class KyMiniGameBody
{
    private uint m_curPressBtn, m_prePressBtn, m_lastFrameBtn;

    /// <summary>What the fingers hold, and what they have touched and no game has seen yet.</summary>
    private uint m_heldBtn, m_touchedBtn;

    public void OnPressButton(int id)
    {
        m_heldBtn |= 1u << id;
        m_touchedBtn |= 1u << id;
    }

    public void OnReleaseButton(int id) => m_heldBtn &= ~(1u << id);

    private void TakeButtons()
    {
        m_prePressBtn = m_curPressBtn;
        m_curPressBtn = m_heldBtn | m_touchedBtn;
    }

    /// <summary>A touch lasts as long as its frame, which may have several fixed steps.</summary>
    private void EndFrame()
    {
        m_lastFrameBtn = m_curPressBtn;
        m_touchedBtn &= ~m_curPressBtn;
    }

    private void ForgetButtons()
    {
        m_heldBtn = 0;
        ForgetTouches();
    }

    /// <summary>What is still held is no new press either.</summary>
    private void ForgetTouches()
    {
        m_curPressBtn = m_prePressBtn = m_lastFrameBtn = m_heldBtn;
        m_touchedBtn = 0;
    }

    public bool IsKeyPress(BTN_FLG flags) => IsKeyPress((uint)flags);
    public bool IsKeyRelease(BTN_FLG flags) => IsKeyRelease((uint)flags);
    public bool IsKeyOnTrig(BTN_FLG flags) => IsKeyOnTrig((uint)flags);
    public bool IsKeyOffTrig(BTN_FLG flags) => IsKeyOffTrig((uint)flags);
    public bool IsKeyTrig(BTN_FLG flags) => IsKeyTrig((uint)flags);

    /// <summary>All of them are held.</summary>
    public bool IsKeyPress(uint flags) => (m_curPressBtn & flags) == flags;

    /// <summary>None of them is held.</summary>
    public bool IsKeyRelease(uint flags) => (m_curPressBtn & flags) == 0;

    /// <summary>All are held now, and none was before.</summary>
    public bool IsKeyOnTrig(uint flags) => IsKeyPress(flags) && (m_prePressBtn & flags) == 0;

    /// <summary>None is held now, and all were before.</summary>
    public bool IsKeyOffTrig(uint flags) => IsKeyRelease(flags) && (m_prePressBtn & flags) == flags;

    public bool IsKeyTrig(uint flags) => IsKeyOnTrig(flags) || IsKeyOffTrig(flags);
}
