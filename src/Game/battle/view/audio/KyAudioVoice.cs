/*
 * Gives each announcer line its enum member's name as text, from a table filled once, so renaming
 * a member changes the clip name.
 */
namespace Vandrix;

/// <summary>The clip names of the announcer's lines.</summary>
public static class KyAudioVoice
{
    private static readonly Dictionary<EAudioVoice, string> m_enumText = [];
    private static bool m_isInitialized;

    public static void Initialize()
    {
        if (m_isInitialized) return;
        foreach (EAudioVoice voice in Enum.GetValues<EAudioVoice>()) m_enumText.Add(voice, voice.ToString());
        m_isInitialized = true;
    }

    public static string GetText(EAudioVoice aKey)
    {
        // Spares callers an earlier call of Initialize.
        Initialize();
        return m_enumText[aKey];
    }
}
