/*
 * Ties four rows of buttons to the four volume settings. A tap runs through the row's OnButton
 * into Change, which moves the level, redraws the row and, for music and effects, applies the
 * volume. The levels live in KyConfigParam.Sound, and the rows only show them.
 */
using static Vandrix.KyConfigParam.SoundSetting;

namespace Vandrix;

/// <summary>The four volumes. Music and effects follow at once, voices with their next line.</summary>
public sealed class KyConfigMenuContentSoundVolume : KyConfigMenuContentBase
{
    public Item m_ItemSE = new(), m_ItemBGM = new(), m_ItemVoice = new(), m_ItemSystemVoice = new();

    /// <summary>
    /// Both Open and _onStart walk these pairs, so a further volume needs its pair here.
    /// </summary>
    private (Item Item, VolumeSetting Volume)[] Rows =>
    [
        (m_ItemSE, KyConfigParam.Sound.SE), (m_ItemBGM, KyConfigParam.Sound.BGM),
        (m_ItemVoice, KyConfigParam.Sound.Voice), (m_ItemSystemVoice, KyConfigParam.Sound.SystemVoice),
    ];

    public override void Open()
    {
        foreach ((Item item, VolumeSetting volume) in Rows) item.Show(volume.Level);
    }

    protected override void _onStart()
    {
        foreach ((Item item, VolumeSetting volume) in Rows)
        {
            // Each pass captures its own item and volume, so every row changes only its own
            // setting.
            item.OnButton = step => Change(item, volume, step);
            item.m_ButtonDown.Click.Add(() => item.OnButton(-1));
            item.m_ButtonUp.Click.Add(() => item.OnButton(1));
            item.Show(volume.Level);
        }
    }

    private void Change(Item item, VolumeSetting volume, int step)
    {
        volume.AddLevel(step);
        // The level is read back from the setting, not worked out from the step.
        item.Show(volume.Level);
        if (item == m_ItemBGM) KyConfigParam.ApplyMusicVolume();
        else if (item == m_ItemSE) KyConfigParam.ApplyEffectVolume();
    }

    /// <summary>The row of one volume.</summary>
    [TemplateRecord]
    public sealed class Item
    {
        public Button m_ButtonDown = null!, m_ButtonUp = null!;
        public TextLabel m_TextVolume = null!;

        /// <summary>Takes the step, -1 or 1.</summary>
        [NotInTemplate] public Action<int>? OnButton;

        /// <summary>
        /// At VOLUME_MIN the down button is switched off, at VOLUME_MAX the up button.
        /// </summary>
        internal void Show(int level)
        {
            ConfigRows.ShowNumber(m_TextVolume, level);
            ConfigRows.ShowRange(m_ButtonDown, m_ButtonUp, level, VOLUME_MIN, VOLUME_MAX);
        }
    }
}
