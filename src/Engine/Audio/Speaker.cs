using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>The sound device: asks the mixer for samples from a thread of its own.</summary>
internal static unsafe class Speaker {
    private static readonly TimeSpan LongestClosing = TimeSpan.FromSeconds(1);

    private static AudioStream stream;
    private static Mixer? mixer;

    public static bool Open(Mixer from) {
        SilenceAlsaErrors();
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return false;
        mixer = from;
        stream = Raylib.LoadAudioStream(Studio.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
        return true;
    }

    public static void Close() {
        if (mixer is null) return;
        // The library waits forever for a sound server that has ended or was restarted meanwhile.
        Task.Run(static () => {
            Raylib.UnloadAudioStream(stream);
            Raylib.CloseAudioDevice();
        }).Wait(LongestClosing);
        mixer = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames) => mixer?.Mix(new Span<float>(buffer, (int)frames * 2));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore() { }

    /// <summary>Without a sound card Linux's sound library writes a page of complaints past every log.</summary>
    private static void SilenceAlsaErrors() {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint library) &&
            NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint set))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)set)(&Ignore);
    }
}
