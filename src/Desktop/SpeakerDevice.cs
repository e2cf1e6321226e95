using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Purlpaws.Engine;
using SDL;
using static SDL.SDL3;

namespace Purlpaws.Desktop;

/// <summary>The machine's sound output, which pulls the game's mix. Without one the game plays on in silence.</summary>
sealed unsafe class SpeakerDevice : IDisposable
{
    readonly SDL_AudioStream* stream;

    SpeakerDevice(SDL_AudioStream* stream) => this.stream = stream;

    public static SpeakerDevice? Open()
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Audio.Rate };
        var stream = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)
            ? SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0) : null;
        if (stream == null)
        {
            EngineLog.Info($"The game is silent: {SDL_GetError()}");
            return null;
        }

        Audio.Connect();
        SDL_ResumeAudioStreamDevice(stream);
        Device.Paused += Audio.Hush;
        return new SpeakerDevice(stream);
    }

    public void Dispose()
    {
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
