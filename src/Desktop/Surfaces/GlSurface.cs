using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Draws with the graphics card. All calls must come from the thread that created the surface.</summary>
public sealed unsafe class GlSurface : IWindowSurface
{
    private const uint Rgba8 = 0x8058;
    private const int StencilBits = 8;
    private const uint Renderer = 0x1F01;

    /// <summary>The names of software renderers.</summary>
    private static readonly string[] imitations = ["llvmpipe", "softpipe", "SwiftShader", "Microsoft Basic Render Driver", "Apple Software Renderer"];

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* glContext;
    private readonly GRGlInterface glInterface;
    private readonly GpuCrashDetector crashDetector;
    private GRBackendRenderTarget? target;
    private SKSurface? surface;

    private GlSurface(SDL_Window* window, SDL_GLContextState* glContext, GRGlInterface glInterface, GRContext context, GpuCrashDetector crashDetector)
    {
        this.window = window;
        this.glContext = glContext;
        this.glInterface = glInterface;
        this.context = context;
        this.crashDetector = crashDetector;
    }

    public GRContext context { get; }

    /// <summary>Sets the OpenGL attributes for the next window. Call this before creating it.</summary>
    public static void PrepareWindow()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
    }

    /// <summary>
    /// Creates a surface. Returns null if there is no OpenGL that Skia can use, or only a software renderer, which is slower than drawing without
    /// OpenGL.
    /// </summary>
    /// <param name="crashDetector">Watches the first frames of the surface, in case the graphics driver crashes.</param>
    public static GlSurface? TryCreate(SDL_Window* window, GpuCrashDetector crashDetector)
    {
        var glContext = SDL_GL_CreateContext(window);
        if (glContext == null && OperatingSystem.IsLinux()) glContext = CreateOlderContext(window);
        if (glContext == null) return null;
        // Asking for functions of EGL crashes under X11, and Skia can do without them.
        var glInterface = IsSoftwareRendered() ? null
            : GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        var context = glInterface == null ? null : GRContext.CreateGl(glInterface);
        if (context != null)
        {
            SDL_GL_SetSwapInterval(1);
            return new GlSurface(window, glContext, glInterface!, context, crashDetector);
        }
        glInterface?.Dispose();
        SDL_GL_DestroyContext(glContext);
        return null;
    }

    /// <summary>Explains why no surface could be created.</summary>
    public static string GetError()
        => SDL_GetError() is { Length: > 0 } complaint ? complaint : "no graphics card supports a version of OpenGL that Skia can use";

    public SKCanvas Begin(int width, int height)
    {
        if (target == null || target.Width != width || target.Height != height) Resize(width, height);
        return surface!.Canvas;
    }

    public void Present(SKRectI? part = null)
    {
        context.Flush();
        SDL_GL_SwapWindow(window);
        crashDetector.Pass();
    }

    public void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        context.Dispose();
        glInterface.Dispose();
        SDL_GL_DestroyContext(glContext);
        crashDetector.End();
    }

    /// <summary>Creates an OpenGL 3.0 context, for graphics chips without OpenGL 3.3, such as that of a Raspberry Pi.</summary>
    private static SDL_GLContextState* CreateOlderContext(SDL_Window* window)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, 0);
        return SDL_GL_CreateContext(window);
    }

    /// <summary>Whether OpenGL is emulated by software, which is several times slower than drawing without OpenGL.</summary>
    private static bool IsSoftwareRendered()
    {
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        var renderer = getString == null ? null : Marshal.PtrToStringUTF8((nint)getString(Renderer));
        return renderer != null && Array.Exists(imitations, renderer.Contains);
    }

    private void Resize(int width, int height)
    {
        surface?.Dispose();
        target?.Dispose();
        target = new GRBackendRenderTarget(width, height, 0, StencilBits, new GRGlFramebufferInfo(0, Rgba8));
        surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }
}
