namespace Engine;

/// <summary>Sounds as anybody's program writes them.</summary>
internal sealed class SoundFormat() : AssetFormat(typeof(AudioClip), "sounds", ".ogg", ".wav")
{
    public override object Decode(string file, byte[] bytes) => AudioClip.Read(bytes);
}
