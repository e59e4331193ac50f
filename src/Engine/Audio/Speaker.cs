using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Lanternwood.Engine;

/// <summary>The sound device. It asks for samples from a thread of its own, and goes with the player from headphones to loudspeakers.</summary>
internal static unsafe class Speaker {
    // Of the mix. Players have set their volume by it.
    private const float Loudness = 0.6875f;
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(2);

    private static Thread? keeper;

    public static bool IsOpen { get; private set; }

    /// <summary>Opens it in the background, and anew after each restart of the sound server, which may also come late or hang.</summary>
    public static void KeepOpen() {
        if (keeper is not null) return;
        keeper = new Thread(Keep) { IsBackground = true, Name = "Speaker" };
        keeper.Start();
    }

    private static void Keep() {
        if (OperatingSystem.IsLinux()) {
            SilenceAlsaErrors();
            // PipeWire speaks PulseAudio's language too, and only in that SDL notices the server's end.
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pulseaudio,alsa"u8);
            // Some 30 ms until a sound is heard. With less, a busy processor leaves gaps.
            SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);
        }
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Studio.Rate };
        while (true) {
            // SDL wants this on the window's thread, but there a sound server that hangs would stop the game.
            // Without the hint the thread that watches for devices gets the lowest priority, and holds up the samples when the processor is busy.
            SDL_SetHint(SDL_HINT_THREAD_PRIORITY_POLICY, "rr"u8);
            SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            SDL_ResetHint(SDL_HINT_THREAD_PRIORITY_POLICY);
            var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
            SDL_SetAudioStreamGain(stream, Loudness);
            var device = SDL_GetAudioStreamDevice(stream);
            IsOpen = SDL_ResumeAudioStreamDevice(stream);
            WaitForLoss(device);
            IsOpen = false;
            // The window's thread hears of lost devices, and must not meet one that is half closed.
            SDL_RunOnMainThread(&Close, 0, wait_complete: true);
        }
    }

    /// <summary>A lost device goes on taking samples, but is no longer listed. Another one may have the same name.</summary>
    private static void WaitForLoss(SDL_AudioDeviceID device) {
        int listed = CountNamesakes(device), before;
        do {
            before = listed;
            Thread.Sleep(Pause);
            listed = CountNamesakes(device);
        } while (listed > 0 && listed >= before);
    }

    /// <summary>The listed devices with this one's name.</summary>
    private static int CountNamesakes(SDL_AudioDeviceID device) {
        string? name = SDL_GetAudioDeviceName(device);
        int count = 0;
        using var devices = SDL_GetAudioPlaybackDevices();
        for (int i = 0; i < devices?.Count; i++) {
            if (SDL_GetAudioDeviceName(devices[i]) == name) count++;
        }
        return count;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Close(nint _) => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint _, SDL_AudioStream* stream, int missing, int total) {
        if (Sounds.Mixer is not { } mixer) return;
        float* samples = stackalloc float[missing / sizeof(float)];
        mixer.Mix(new(samples, missing / sizeof(float)));
        SDL_PutAudioStreamData(stream, (nint)samples, missing);
    }

    /// <summary>
    /// Without a sound card Linux's sound library writes a page of complaints past every log. It stays loaded: to load it anew for each
    /// attempt would leak memory.
    /// </summary>
    private static void SilenceAlsaErrors() {
        if (NativeLibrary.TryLoad("libasound.so.2", out nint library) &&
            NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint set))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)set)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore() { }
}
