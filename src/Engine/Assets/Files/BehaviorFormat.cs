using System.Text;

namespace Engine;

/// <summary>Behaviour trees as text.</summary>
internal sealed class BehaviorFormat() : AssetFormat(typeof(ExternalBehavior), "", ".behavior")
{
    public override object Decode(string file, byte[] bytes)
    {
        try { return ExternalBehavior.Parse(Encoding.UTF8.GetString(bytes), file); }
        catch (FormatException e) { throw new InvalidDataException(e.Message, e); }
    }
}
