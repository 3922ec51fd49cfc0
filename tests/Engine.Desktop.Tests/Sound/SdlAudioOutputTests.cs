/*
 * Checks that an SdlAudioOutput gives the mixer an output that moves its clock when the audio
 * driver exists, throws nothing when it does not, and leaves the mixer without output once
 * disposed.
 */
using SDL;

namespace Engine.Desktop.Tests;

public sealed class SdlAudioOutputTests
{
    /// <summary>
    /// The hint holds for the whole process, so without this the next test would inherit the driver
    /// name.
    /// </summary>
    [TearDown]
    public void AnyDriver() => SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);

    [TestCase("dummy", true)]
    [TestCase("none of this name", false)]
    public void A_device_pulls_from_the_mixer_and_none_is_no_error(string driver, bool hasDevice)
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, driver);
        var mixer = new Mixer();
        using (new SdlAudioOutput(mixer))
        {
            Assert.That(mixer.HasOutput, Is.EqualTo(hasDevice));
            if (hasDevice)
                Assert.That(SpinWait.SpinUntil(() => mixer.Clock > 4800, 10_000), Is.True, "a device that pulls moves the clock");
        }
        Assert.That(mixer.HasOutput, Is.False);
    }
}
