using OggVorbisEncoder;

namespace Vandrix.ContentTool;

/// <summary>Writes Ogg Vorbis files, a tenth as long as the sound itself.</summary>
internal static class OggFile
{
    private const float Quality = 0.5f;
    private const int Piece = 1024;

    /// <summary>Readers give out nothing for the first block. The sound's end stands there, which also makes the seam smooth.</summary>
    private const int Lead = 1024;

    /// <summary>The same sound gives the same bytes.</summary>
    public static byte[] Write(int rate, float[][] channels)
    {
        var info = VorbisInfo.InitVariableBitRate(channels.Length, rate, Quality);
        var pages = new OggStream(1);
        pages.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        pages.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        pages.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        var bytes = new MemoryStream();
        Flush(pages, bytes, isForced: true);
        var state = ProcessingState.Create(info);
        float[][] end = [.. channels.Select(static channel => channel[^Lead..])];
        state.WriteData(end, Lead);
        for (int at = 0; at < channels[0].Length; at += Piece)
        {
            state.WriteData(channels, Math.Min(Piece, channels[0].Length - at), at);
            Encode(state, pages, bytes);
        }
        state.WriteEndOfStream();
        Encode(state, pages, bytes);
        Flush(pages, bytes, isForced: true);
        return bytes.ToArray();
    }

    private static void Encode(ProcessingState state, OggStream pages, MemoryStream bytes)
    {
        while (!pages.Finished && state.PacketOut(out OggPacket packet))
        {
            pages.PacketIn(packet);
            Flush(pages, bytes, isForced: false);
        }
    }

    private static void Flush(OggStream pages, MemoryStream bytes, bool isForced)
    {
        while (pages.PageOut(out OggPage page, isForced))
        {
            bytes.Write(page.Header);
            bytes.Write(page.Body);
        }
    }
}
