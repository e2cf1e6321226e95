using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Purlpaws.Engine;
using SDL;
using static SDL.SDL3;

namespace Purlpaws.Desktop;

/// <summary>The machine's sound output, which pulls the game's mix. Without one the game plays on in silence, until one
/// is plugged in.</summary>
sealed unsafe class SpeakerDevice : IDisposable
{
    SDL_AudioStream* stream;

    // In milliseconds.
    ulong nextLook, pause = 1000;

    public SpeakerDevice()
    {
        // 46 milliseconds ahead. With the usual half of that, a longer garbage collection is heard as a crackle.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);
        if (System.OperatingSystem.IsLinux()) KeepAlsaFromPrinting();
        if (!TryOpen()) EngineLog.Warning($"The game is silent: {SDL_GetError()}");
        nextLook = SDL_GetTicks() + pause;
    }

    /// <summary>Looks now and then whether a silent game can be heard by now.</summary>
    public void Watch()
    {
        if (stream != null || SDL_GetTicks() < nextLook) return;
        int count;
        SDL_free(SDL_GetAudioPlaybackDevices(&count));
        if (count > 0)
        {
            // Which of them is the system's choice may be known only after a new start.
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            if (TryOpen()) EngineLog.Info("The game can be heard now");
            // Linux without a sound card names one all the same, and each try holds the picture for some frames.
            pause = Math.Min(2 * pause, 60_000);
        }
        nextLook = SDL_GetTicks() + pause;
    }

    /// <summary>Without a sound card it prints eight lines at each try, for as long as the game runs.</summary>
    static void KeepAlsaFromPrinting()
    {
        if (!NativeLibrary.TryLoad("libasound.so.2", out nint alsa)
            || !NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out nint setHandler))
            return;
        delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void> passOver = &PassOver;
        ((delegate* unmanaged[Cdecl]<nint, int>)setHandler)((nint)passOver);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void PassOver(nint file, int line, nint function, int error, nint format) { }

    bool TryOpen()
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Audio.Rate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream == null) return false;

        Audio.Connect();
        SDL_ResumeAudioStreamDevice(stream);
        Device.Paused += Audio.Hush;
        return true;
    }

    public void Dispose()
    {
        if (stream == null) return;
        Audio.End();
        SDL_DestroyAudioStream(stream);
        Audio.Disconnect();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint state, SDL_AudioStream* stream, int missing, int total)
    {
        const int most = 1024;
        float* part = stackalloc float[most];
        for (int left = (missing + sizeof(float) - 1) / sizeof(float); left > 0; left -= most)
        {
            // Whole pairs of left and right.
            int count = Math.Min(most, left + 1 & ~1);
            Audio.Mix(new Span<float>(part, count));
            SDL_PutAudioStreamData(stream, (nint)part, count * sizeof(float));
        }
    }
}
