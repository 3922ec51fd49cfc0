using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Plays a mixer on the machine's default device. Without a device the game goes on in silence. Runs on a stepped clock do
/// without an output, so that sounds end in the same frame every time.
/// </summary>
public sealed unsafe class SdlAudioOutput : IDisposable
{
    private const int BytesPerFrame = 2 * sizeof(float);
    private readonly Mixer _mixer;
    private readonly GCHandle _self;
    private readonly SDL_AudioStream* _stream;
    private readonly float[] _block = new float[4096];

    public SdlAudioOutput(Mixer mixer)
    {
        _mixer = mixer;
        _self = GCHandle.Alloc(this);
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &Pull, GCHandle.ToIntPtr(_self));
        }
        _mixer.HasOutput = _stream != null;
        if (_stream == null) Log.Info($"There is no sound: {SDL_GetError()}");
        else SDL_ResumeAudioStreamDevice(_stream);
    }

    public void Dispose()
    {
        _mixer.HasOutput = false;
        if (_stream != null) SDL_DestroyAudioStream(_stream);           // waits for a call that is running
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        _self.Free();
    }

    /// <summary>The device wants more. On its own thread, which no exception may leave.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Pull(nint user, SDL_AudioStream* stream, int additional, int total)
    {
        var output = (SdlAudioOutput)GCHandle.FromIntPtr(user).Target!;
        for (int frames = additional / BytesPerFrame; frames > 0;)
        {
            int count = Math.Min(frames, output._block.Length / 2);
            Span<float> block = output._block.AsSpan(0, count * 2);
            try { output._mixer.Render(block); }
            catch (Exception e)
            {
                block.Clear();
                MainThread.Post(() => Log.Exception(e));
            }
            fixed (float* samples = block) SDL_PutAudioStreamData(stream, (nint)samples, count * BytesPerFrame);
            frames -= count;
        }
    }
}
