#include "platform/draw/graphics.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include "platform/draw/draw_list.h"
#include "platform/draw/font.h"
#include "platform/draw/pictures.h"
#include "platform/draw/shaders.h"
#include "platform/input/screen.h"

namespace lumidor {
namespace {

constexpr int samples = 4;
constexpr int pictureLevels = 2;  // pictures shrink to a quarter cleanly; below that they blur
constexpr const char* title = "Lumidor";

[[noreturn]] void Fail(const std::string& what)
{
    throw std::runtime_error(what + ": " + SDL_GetError());
}

GLuint Compile(GLenum kind, const char* source)
{
    GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    std::string log(4096, '\0');
    glGetShaderInfoLog(shader, GLsizei(log.size()), nullptr, log.data());
    throw std::runtime_error("shader: " + log);
}

GLuint Link()
{
    GLuint program = glCreateProgram();
    for (auto [kind, source] :
         {std::pair{GL_VERTEX_SHADER, vertexShader}, {GL_FRAGMENT_SHADER, fragmentShader}}) {
        GLuint shader = Compile(GLenum(kind), source);
        glAttachShader(program, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    GLint good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good) throw std::runtime_error("the shaders don't fit together");
    return program;
}

GLuint MakeTexture(GLint format, int width, int height, GLenum layout, const void* pixels, int levels)
{
    GLuint texture;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, format, width, height, 0, layout, GL_UNSIGNED_BYTE, pixels);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, levels);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levels > 0 ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    if (levels > 0) glGenerateMipmap(GL_TEXTURE_2D);
    return texture;
}

// Something to draw into.
struct Target {
    GLuint frame = 0, color = 0, depth = 0;

    void Make(int width, int height, int samples)
    {
        Free();
        glGenFramebuffers(1, &frame);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        color = Attach(GL_RGBA8, GL_COLOR_ATTACHMENT0, width, height, samples);
        if (samples > 1) depth = Attach(GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT, width, height, samples);
        if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
            throw std::runtime_error("no picture of " + std::to_string(width) + " x " +
                                     std::to_string(height));
    }
    void Free()
    {
        glDeleteFramebuffers(1, &frame);
        glDeleteRenderbuffers(1, &color);
        glDeleteRenderbuffers(1, &depth);
        frame = color = depth = 0;
    }

private:
    static GLuint Attach(GLenum format, GLenum place, int width, int height, int samples)
    {
        GLuint buffer;
        glGenRenderbuffers(1, &buffer);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
        return buffer;
    }
};

}  // namespace

struct Graphics::Body {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    GLuint program = 0, corners = 0, indices = 0, font = 0;
    GLint viewPlace = 0;
    std::size_t indexedQuads = 0;
    Target smooth, picture;  // drawn with several samples for each pixel, and mixed into one
    int width = 0, height = 0;
    std::unordered_map<int, GLuint> banks;  // by the bank's number
    int banksChange = 0;
    int calls = 0;

    ~Body()
    {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    void Open(bool visible);
    void Prepare();
    void Resize(int newWidth, int newHeight);
    GLuint TextureOf(const PictureBank& bank);
    void ForgetDropped();
    void IndexQuads(std::size_t count);
    void EnterView(const DrawList::View& view);
    void DrawBatch(const DrawList& list, const DrawList::Batch& batch, std::size_t end);
};

void Graphics::Body::Open(bool visible)
{
    if (!visible) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    bool begun = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (!visible) SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    if (!begun) Fail("no graphics");

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    Vec2 size = visible ? Screen::Size() : Vec2{16, 16};
    SDL_Rect desk;
    if (visible && SDL_GetDisplayUsableBounds(0, &desk) == 0)
        size = size * std::min({1.f, 0.92f * float(desk.w) / size.x, 0.92f * float(desk.h) / size.y});
    window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x), int(size.y),
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
    if (!window) Fail("no window");
    context = SDL_GL_CreateContext(window);
    if (!context) Fail("no OpenGL ES 3");
    SDL_GL_SetSwapInterval(1);
    if (!visible) return;
    int width, height;
    SDL_GetWindowSize(window, &width, &height);
    Screen::Resize({float(width), float(height)});
}

void Graphics::Body::Prepare()
{
    program = Link();
    glUseProgram(program);
    viewPlace = glGetUniformLocation(program, "view");
    int unit = 0;
    for (const char* name : {"bank0", "bank1", "bank2", "bank3", "font"})
        glUniform1i(glGetUniformLocation(program, name), unit++);

    auto& letters = Font::House();
    glActiveTexture(GL_TEXTURE0 + DrawList::mostBanks);
    if (letters.width > 0)
        font = MakeTexture(GL_R8, letters.width, letters.height, GL_RED, letters.pixels.data(), 0);
    glUniform3f(glGetUniformLocation(program, "fontScale"), float(letters.width), float(letters.height),
                2 * letters.spread);

    GLuint array;
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glGenBuffers(1, &corners);
    glGenBuffers(1, &indices);
    glBindBuffer(GL_ARRAY_BUFFER, corners);
    using Corner = DrawList::Corner;
    struct Part {
        int count;
        GLenum type;
        std::size_t offset;
    };
    GLuint place = 0;
    for (auto [count, type, offset] : {Part{3, GL_FLOAT, offsetof(Corner, at)},
                                       {2, GL_FLOAT, offsetof(Corner, uv)},
                                       {4, GL_UNSIGNED_BYTE, offsetof(Corner, color)},
                                       {4, GL_FLOAT, offsetof(Corner, a)},
                                       {4, GL_UNSIGNED_BYTE, offsetof(Corner, under)}}) {
        glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(Corner),
                              reinterpret_cast<const void*>(offset));
        glEnableVertexAttribArray(place++);
    }
    glVertexAttribIPointer(place, 1, GL_UNSIGNED_INT, sizeof(Corner),
                           reinterpret_cast<const void*>(offsetof(Corner, kind)));
    glEnableVertexAttribArray(place);

    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthFunc(GL_LEQUAL);
}

void Graphics::Body::Resize(int newWidth, int newHeight)
{
    if (width == newWidth && height == newHeight) return;
    smooth.Make(newWidth, newHeight, samples);
    picture.Make(newWidth, newHeight, 1);
    width = newWidth;
    height = newHeight;
}

GLuint Graphics::Body::TextureOf(const PictureBank& bank)
{
    auto& texture = banks[bank.number];
    if (!texture && bank.width > 0)
        texture = MakeTexture(GL_RGBA8, bank.width, bank.height, GL_RGBA, bank.pixels.data(), pictureLevels);
    return texture;
}

void Graphics::Body::ForgetDropped()
{
    if (banksChange == Pictures::Changes()) return;
    banksChange = Pictures::Changes();
    std::erase_if(banks, [](auto& each) {
        for (auto& bank : Pictures::Banks())
            if (bank->number == each.first) return false;
        glDeleteTextures(1, &each.second);
        return true;
    });
}

void Graphics::Body::IndexQuads(std::size_t count)
{
    if (count <= indexedQuads) return;
    indexedQuads = count * 2;
    std::vector<std::uint32_t> corners;
    corners.reserve(indexedQuads * 6);
    for (std::uint32_t first = 0; first < indexedQuads * 4; first += 4)
        for (std::uint32_t corner : {0, 1, 2, 0, 2, 3}) corners.push_back(first + corner);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(corners.size() * 4), corners.data(), GL_STATIC_DRAW);
}

void Graphics::Body::EnterView(const DrawList::View& view)
{
    Vec2 size{float(width), float(height)}, low = view.viewport.min * size, high = view.viewport.max * size;
    int x = int(std::lround(low.x)), y = int(std::lround(low.y));
    int right = int(std::lround(high.x)), top = int(std::lround(high.y));
    glViewport(x, y, right - x, top - y);
    glUniformMatrix4fv(viewPlace, 1, GL_FALSE, view.projection.data());
    if (!view.clears) return;
    glEnable(GL_SCISSOR_TEST);
    glScissor(x, y, right - x, top - y);
    Color color = view.background;
    glClearColor(color.r, color.g, color.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Graphics::Body::DrawBatch(const DrawList& list, const DrawList::Batch& batch, std::size_t end)
{
    if (batch.clip >= 0) {
        Rect clip = list.clips[std::size_t(batch.clip)];
        int x = int(std::lround(clip.min.x)), y = int(std::lround(clip.min.y));
        int right = int(std::lround(clip.max.x)), top = int(std::lround(clip.max.y));
        if (right <= x || top <= y) return;
        glEnable(GL_SCISSOR_TEST);
        glScissor(x, y, right - x, top - y);
    } else {
        glDisable(GL_SCISSOR_TEST);
    }
    batch.solid ? glEnable(GL_DEPTH_TEST) : glDisable(GL_DEPTH_TEST);
    for (std::size_t unit = 0; unit < batch.banks.size() && batch.banks[unit]; ++unit) {
        glActiveTexture(GLenum(GL_TEXTURE0 + unit));
        glBindTexture(GL_TEXTURE_2D, TextureOf(*batch.banks[unit]));
    }
    glDrawElements(GL_TRIANGLES, GLsizei((end - batch.first) / 4 * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(batch.first / 4 * 6 * 4));
    ++calls;
}

Graphics::Graphics(bool window) : body_(std::make_unique<Body>())
{
    body_->Open(window);
    body_->Prepare();
}

Graphics::~Graphics() = default;

void Graphics::Draw(const DrawList& list, Vec2 size)
{
    auto& body = *body_;
    body.Resize(int(size.x), int(size.y));
    body.ForgetDropped();
    body.IndexQuads(list.corners.size() / 4);
    body.calls = 0;
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.corners.size() * sizeof(DrawList::Corner)),
                 list.corners.data(), GL_STREAM_DRAW);

    glBindFramebuffer(GL_FRAMEBUFFER, body.smooth.frame);
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    std::size_t views = 0;
    for (std::size_t i = 0; i < list.batches.size(); ++i) {
        auto& batch = list.batches[i];
        while (views <= std::size_t(batch.view)) body.EnterView(list.views[views++]);
        std::size_t end = i + 1 < list.batches.size() ? list.batches[i + 1].first : list.corners.size();
        if (end > batch.first) body.DrawBatch(list, batch, end);
    }

    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, body.smooth.frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, body.picture.frame);
    glBlitFramebuffer(0, 0, body.width, body.height, 0, 0, body.width, body.height, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
}

void Graphics::Show()
{
    auto& body = *body_;
    int x = int(Screen::Offset().x), y = int(Screen::Offset().y);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, body.picture.frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glClearColor(0.08f, 0.09f, 0.13f, 1);  // beside the screen in a wide window
    glClear(GL_COLOR_BUFFER_BIT);
    glBlitFramebuffer(0, 0, body.width, body.height, x, y, x + body.width, y + body.height,
                      GL_COLOR_BUFFER_BIT, GL_NEAREST);
    SDL_GL_SwapWindow(body.window);
}

std::vector<std::uint8_t> Graphics::Read()
{
    auto width = std::size_t(body_->width), height = std::size_t(body_->height);
    std::vector<std::uint8_t> read(width * height * 4), rows(width * height * 3);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, body_->picture.frame);
    glReadPixels(0, 0, body_->width, body_->height, GL_RGBA, GL_UNSIGNED_BYTE, read.data());
    auto* to = rows.data();
    for (std::size_t y = height; y-- > 0;)
        for (std::size_t x = 0; x < width; ++x, to += 3) std::copy_n(&read[(y * width + x) * 4], 3, to);
    return rows;
}

int Graphics::DrawCalls() const
{
    return body_->calls;
}

}  // namespace lumidor
