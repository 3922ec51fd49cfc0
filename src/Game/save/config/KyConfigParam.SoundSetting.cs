namespace Vandrix;

public sealed partial class KyConfigParam
{
    /// <summary>How loud the four kinds of sound are. The names and the order of the fields are those of the saved text.</summary>
    public sealed class SoundSetting
    {
        public const int VOLUME_MIN = 0, VOLUME_MAX = 10, VOLUME_DEFAULT = 10;

        public VolumeSetting m_SE = new(), m_BGM = new(), m_Voice = new(), m_SystemVoice = new();

        public VolumeSetting SE => m_SE;

        public VolumeSetting BGM => m_BGM;

        public VolumeSetting Voice => m_Voice;

        public VolumeSetting SystemVoice => m_SystemVoice;

        /// <summary>One volume, in the steps that the player sees.</summary>
        public sealed class VolumeSetting
        {
            public int Level = VOLUME_DEFAULT;

            /// <summary>0 to 1.</summary>
            public float Volume => Math.Clamp(Level / (float)VOLUME_MAX, 0, 1);

            public void AddLevel(int addLevel) => Level = Math.Clamp(Level + addLevel, VOLUME_MIN, VOLUME_MAX);

            /// <summary>A player that is fading in gets there by itself.</summary>
            public void ApplyTo(KyAudioPlayer player)
            {
                player.BaseVolume = Volume;
                if (!player.IsFadePlaying && !player.IsFadeStopping) player.Source.Volume = Volume;
            }
        }
    }
}
